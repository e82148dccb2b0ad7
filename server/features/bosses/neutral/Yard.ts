import { inspireBonuses } from '#server/features/challenges';
import { mailDrops } from '#server/features/drops';
import { tellEnding } from '#server/features/farewells';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import type { World } from '#server/game/World';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { WHOLE } from '#src/config/units';
import { type Draft, type Id, NeutralBossMsg, type Pt_DpsRoleInfo } from '#src/proto';
import { dropsMessage, giveDrops } from '../drops';
import { type BossSecond, type BossTeam, SharedBoss } from '../SharedBoss';
import { teamOf } from '../teams';

export type NeutralRow = Tables['cfg_instanceBossDps'];

/** What a player has put into a boss. It lasts until the boss dies, whether the player stays or not. */
export interface Stake {
  /** Challenges paid; the drops are multiplied by it. */
  readonly times: number;
  hurt: number;
  inspires: number;
}

interface Life {
  /** Damage that the boss has taken. */
  lost: number;
  readonly stakes: Map<Player, Stake>;
}

export const INSPIRE_ROW = 5;
const DEFAULTS = { hp: 10_000, revival: 180 };
/** The damage list has a 32-bit field. */
const MOST_HURT = 2 ** 32 - 1;

const livesOf = keptState('bosses.neutral.lives', (_: World) => new Map<number, Life>());

/** A neutral boss and those who fight it. It never strikes back, since the mode has no deaths. */
export class Yard {
  readonly boss: SharedBoss;
  /** The players inside, with their strength before inspires. */
  private readonly fighters = new Map<Player, { readonly team: BossTeam; readonly strength: number }>();
  /** Teams that have been announced to the players inside. */
  private announced = new Set<Id>();

  constructor(
    private readonly world: World,
    readonly row: NeutralRow,
  ) {
    const { hp_limit: initHp = DEFAULTS.hp, reborn_cd: revival = DEFAULTS.revival } = row;
    this.boss = new SharedBoss({ initHp, strength: 0, revival, now: () => world.game.seconds });
    if (!livesOf(world).has(row.id)) livesOf(world).set(row.id, { lost: 0, stakes: new Map() });
    this.boss.hp = Math.max(1, initHp - this.life.lost);
  }

  private get life(): Life {
    return livesOf(this.world).get(this.row.id)!;
  }

  get stakes(): Map<Player, Stake> {
    return this.life.stakes;
  }

  get playerTeams(): BossTeam[] {
    return Array.from(this.fighters.values(), ({ team }) => team);
  }

  get state() {
    const { row, boss } = this;
    return {
      id: row.id,
      boss_id: row.boss_id[0]!,
      boss_init_hp: boss.plan.initHp,
      boss_now_hp: boss.hp,
      team_num: boss.teams.size,
      // Clients treat a boss without a cooldown as alive.
      cool_time: boss.isAlive ? 0 : Math.max(1, boss.coolTime),
    };
  }

  get roles(): Draft<Pt_DpsRoleInfo>[] {
    return Array.from(this.boss.teams.values(), roleOf);
  }

  /** The highest damage first. Players who have left keep their place. */
  get damageList() {
    const away = [...this.stakes]
      .filter(([player]) => !this.fighters.has(player))
      .map(([{ id, nickname }, { hurt }]) => ({ id, nickname, hurt }));
    return [...this.boss.ranking, ...away]
      .sort((a, b) => b.hurt - a.hurt)
      .map(({ id, nickname, hurt }) => ({ play_id: id, nickname, hurt: Math.min(hurt, MOST_HURT) }));
  }

  /** The player must already have a stake. */
  enter(player: Player): void {
    if (this.fighters.has(player)) return;
    const team = teamOf(player);
    team.hurt = this.stakes.get(player)!.hurt;
    this.boss.enter(team);
    this.announce();
    this.fighters.set(player, { team, strength: team.strength });
  }

  leave(player: Player): void {
    if (!this.fighters.delete(player)) return;
    this.boss.leave(player.id);
    this.announce();
  }

  /** Plays one second. */
  pass(): BossSecond {
    const { boss, fighters, stakes, row } = this;
    this.announce();
    for (const [player, { team, strength }] of fighters) {
      team.strength = Math.floor(strength * (1 + attackBonus(player, stakes.get(player)!)));
    }
    const second = boss.pass();
    for (const [player, { team }] of fighters) stakes.get(player)!.hurt = team.hurt;
    this.life.lost = boss.isAlive ? boss.plan.initHp - boss.hp : 0;
    // Also sent in the last second: the client takes the player's place from it.
    pushTo([...fighters.keys()], NeutralBossMsg.SC_NEUTRAL_SECOND_RADIO, {
      boss_info: { boss_id: row.boss_id[0]!, now_hp: boss.hp, init_hp: boss.plan.initHp },
      hurt_sort: this.damageList,
    });
    if (second.isBeaten) this.settle();
    return second;
  }

  /** Notifies the players inside of arrivals and departures, bots included. */
  private announce(): void {
    const { teams } = this.boss;
    const listeners = [...this.fighters.keys()];
    const role_info = [...teams.values()].filter(({ id }) => !this.announced.has(id)).map(roleOf);
    if (role_info.length > 0) pushTo(listeners, NeutralBossMsg.SC_NEUTRAL_PLAYER_ENTER, { role_info });
    for (const player_id of this.announced) {
      if (!teams.has(player_id)) pushTo(listeners, NeutralBossMsg.SC_NEUTRAL_PLAYER_EXIT, { player_id });
    }
    this.announced = new Set(teams.keys());
  }

  /** Pays everybody who has a stake, and releases the fighters: clients send no exit request after a death. */
  private settle(): void {
    const { row, boss } = this;
    const places = this.damageList.map(({ play_id }) => play_id);
    const stakes = [...this.stakes];
    const present = new Set(this.fighters.keys());
    this.stakes.clear();
    this.fighters.clear();
    for (const id of [...boss.teams.keys()]) boss.leave(id);
    for (const [player, { times }] of stakes) {
      const place = places.indexOf(player.id);
      const award = [row.award_ranking1, row.award_ranking2][place] ?? row.award;
      const name = player.game.st.getMonster(row.boss_id[0]!)?.monstername ?? row.instance_name;
      if (present.has(player)) {
        const gift = giveDrops(player, { name, award }, times);
        player.push(NeutralBossMsg.SC_NEUTRAL_DISPLAY_DROP_ITEMS, dropsMessage(player, gift));
      } else if (award?.[0]) {
        const text = `${name}在你离开后被击败，你的伤害排在第${place + 1}名，奖励随信寄上。`;
        mailDrops(player, award.slice(0, 1), { title: ['战力训练奖励'], content: [text] }, times);
        tellEnding(player, text);
      }
      did(player, Deed.neutralBoss, times);
    }
  }
}

/** Returns what the inspires add to the attack, as a share. */
function attackBonus(player: Player, { inspires }: Stake): number {
  const bonuses = inspireBonuses(player, INSPIRE_ROW, { diamond_inspire: inspires, gold_inspire: 0, times: 1 });
  return (bonuses.find(([attribute]) => attribute === RoleAttrMap.attack_add_rate)?.[1] ?? 0) / WHOLE;
}

function roleOf({ id, nickname, rank = 1, heroes }: BossTeam): Draft<Pt_DpsRoleInfo> {
  const { classId, level, clothes = {} } = heroes[0]!;
  return { play_id: id, nickname, hero_id: classId, hero_grade: level, military_lv: rank, hero_image: clothes };
}
