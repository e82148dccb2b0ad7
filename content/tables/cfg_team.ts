/**
 * Builds the rows of the team levels from a list in ascending order, where the position decides
 * the level: the first entry becomes level 1, so inserting one renumbers those after it. The
 * bonuses appear twice, as numbers in `team_attribute` and as coloured text in `team_dec`, and
 * both have to be changed together. The last level has an empty task list, since no level follows
 * it.
 */
type Team = Tables['cfg_team'];

/**
 * Attribute ids used in the bonus pairs below, each followed by its amount.
 */
const [health, attack] = [11001, 11009];

/**
 * Puts a dot before each benefit and joins them with line break tags, so the whole list fits in
 * one text column.
 */
const privileges = (...lines: string[]): string => lines.map((text) => `· ${text}`).join('<br/>');

/** Team levels: name, tasks for the next level and benefits. */
const levels: Omit<Team, 'team_level'>[] = [
  {
    team_name: '青铜战队',
    team_mission: [320001, 320002, 320003],
    team_dec: privileges('可在曙光城内自由行动'),
  },
  {
    team_name: '白银战队',
    team_mission: [320101, 320102],
    team_attribute: [[health, 50]],
    team_dec: privileges('全队生命 [color=#62e643]+50[-]'),
  },
  {
    team_name: '黄金战队',
    team_mission: [320201, 320202],
    team_attribute: [
      [health, 120],
      [attack, 10],
    ],
    team_dec: privileges('全队生命 [color=#62e643]+120[-]', '全队攻击 [color=#62e643]+10[-]'),
  },
  {
    team_name: '铂金战队',
    team_mission: [320301, 320302, 320303],
    team_attribute: [
      [health, 260],
      [attack, 25],
    ],
    team_dec: privileges('全队生命 [color=#62e643]+260[-]', '全队攻击 [color=#62e643]+25[-]'),
  },
  {
    team_name: '钻石战队',
    team_mission: [],
    team_attribute: [
      [health, 500],
      [attack, 50],
    ],
    team_dec: privileges('全队生命 [color=#62e643]+500[-]', '全队攻击 [color=#62e643]+50[-]'),
  },
];

export default levels.map((level, i): Team => ({ team_level: i + 1, ...level })) satisfies Team[];
