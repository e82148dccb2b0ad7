import { aura, step, stunned } from './auras';
import { bullet, cut, death, impact } from './blows';
import { heal, levelUp, quake, storm } from './spells';

/** What blows, spells and their victims show, by the files' names. */
export const fights: Readonly<Record<string, (name: string) => string>> = {
  fx_hit: impact(0xffb24a),
  fx_hit_blue: impact(0x58c8ff),
  fx_hit_green: impact(0x7dff6a),
  fx_hit_big: impact(0xff7a2e, 1.7),
  fx_slash: cut(0xffd9a0),
  fx_slash_purple: cut(0xff62dc),
  fx_quake: quake(0x8a7f74, 0xff8c34),
  fx_roots: quake(0x4f7a3a, 0x6fe06a),
  fx_tentacles: quake(0x7a3f6e, 0x4fe8dc),
  fx_thunder: storm,
  fx_heal: heal,
  fx_levelup: levelUp,
  // The client asks for this name when the first hero gains a level.
  fx_sj: levelUp,
  fx_bullet: bullet(0xffa634, 1),
  fx_bullet_blue: bullet(0x48b8ff, 1.3),
  fx_bullet_green: bullet(0x5fffae, 1.1),
  fx_bullet_bee: bullet(0xffd23c, 1.2),
  fx_muzzle: impact(0xffd060, 0.5),
  fx_dead: death(1, 0x9fd0ff),
  fx_dead_elite: death(1.4, 0xffa850),
  fx_dead_boss: death(2.1, 0xff5a4a),
  fx_buff_attack: aura(0xff7a3c, 'swirl'),
  fx_buff_shield: aura(0x5ac8ff, 'rune'),
  fx_buff_heal: aura(0x5affa4, 'ring'),
  fx_debuff: aura(0xb45aff, 'swirl'),
  fx_stun: stunned,
  fx_step: step('foot', 0xffc46a),
  fx_step_leaf: step('leaf', 0x7dff7a),
  fx_step_flame: step('flame', 0xff7a34),
  fx_step_star: step('star', 0x8fdcff),
  fx_step_thunder: step('bolt', 0x9a7aff),
};
