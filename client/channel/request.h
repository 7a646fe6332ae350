#pragma once

/// The persistent channel for pushes.
namespace qv::Request
{

/// Closes it with its heartbeat and ends the login (AUTH_KEY).
void closeRequestAndHeart();

} // namespace qv::Request
