#pragma once

namespace RegistUIComs {

// Gives each dialog the name by which servers, guides and links know it. Once, at the start.
void Register();

}
