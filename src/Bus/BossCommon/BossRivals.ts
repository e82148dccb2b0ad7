import type { PlayerRecord } from '#src/battle/boss/playerFighter';
import type { Id, Sc_10120007 } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';

/** The bonus that a boss's owner gets while there are at least `players` rivals. */
export type OwnerBonus = readonly [players: number, attribute: number, value: number];

export enum PkFlag {
  attacks,
  isAttacked,
  won,
  lost,
  over,
}

const captions: Readonly<Partial<Record<number, (name: string) => string>>> = {
  [PkFlag.attacks]: (name) => `我对玩家${name}发起了攻击`,
  [PkFlag.isAttacked]: (name) => `玩家${name}对你发起了攻击`,
  [PkFlag.won]: (name) => `您已成功击败玩家${name}`,
  [PkFlag.lost]: (name) => `您已被玩家${name}击败`,
  [PkFlag.over]: () => 'pk结束',
};

export function setCaptions(name: string, flag: number): void {
  const caption = captions[flag]?.(name);
  if (caption) D2TweenEffectUtil.showColorTipsLeftOrRight(caption, 26, '#fcf5f5', false);
}

/** The players at one boss: the owner of its drops, the rivals, and who attacks whom. */
export class BossRivals<Player extends PlayerRecord> {
  owner: Player | undefined;
  /** Everyone except the owner, including the local player. */
  readonly rivals = new Map<Id, Player>();
  attacker: Id | undefined;
  attackee: Id | undefined;

  readonly getPly = (id: Id, isOwner = false): Player | undefined => (isOwner ? this.owner : this.rivals.get(id));

  /** Returns the class of a player's leader. */
  readonly getFirstRole = (id: Id, isOwner = false): number | undefined =>
    this.getPly(id, isOwner)?.hero_info_list.find(({ index }) => index === 1)?.hero_id;

  readonly ifAttackerOrAttackee = (id?: Id): boolean => Boolean(id) && (id === this.attacker || id === this.attackee);

  /** `rows` must be sorted by ascending player count. */
  bonusOf(rows: readonly OwnerBonus[] = []): OwnerBonus | undefined {
    return rows.filter(([players]) => players <= this.rivals.size).at(-1);
  }

  clear(): void {
    this.owner = undefined;
    this.rivals.clear();
    this.endPk();
  }

  /** Passes the server's once-a-second update on to the fight. Returns the local player's record. */
  update(owner: Player | null | undefined, players: readonly Player[]): Player | undefined {
    this.owner = owner ?? undefined;
    this.rivals.clear();
    for (const player of players) this.rivals.set(player.play_id, player);
    const all = owner ? [...players, owner] : players;
    const own = all.find(({ play_id }) => play_id === m.YMain.plyId);
    if (!own) return undefined;
    const others = all.filter(({ play_id }) => play_id !== own.play_id);
    m.battle_m.onBossFightPlayersUpdate(own, new Map(others.map((player) => [player.play_id, player])));
    showHealth(own);
    return own;
  }

  // ── Fights between players ──

  /** Whoever is attacked strikes back at once, which ends the player's own attack on somebody else. */
  onPk({ play_id, flag, nickname }: Sc_10120007): void {
    setCaptions(nickname, flag);
    this.endPk();
    if (flag === PkFlag.isAttacked) this.attacker = play_id;
  }

  /** An attacker from whom the player turns away can be picked again. */
  attack(id: Id, nickname: string): void {
    setCaptions(nickname, PkFlag.attacks);
    this.endPk();
    this.attackee = id;
  }

  private endPk(): void {
    this.attacker = undefined;
    this.attackee = undefined;
  }
}

/** Shows the HP of the player's heroes on their portraits on the main screen. */
export function showHealth({ hero_info_list }: PlayerRecord): void {
  const shares = hero_info_list.map(({ id, hero_now_hp, hero_init_hp }): [Id, number] => {
    const share = hero_now_hp && hero_init_hp ? Number((hero_now_hp / hero_init_hp).toFixed(2)) : 0;
    return [id, Math.min(1, share)];
  });
  m.YMain.set_hp_perc(new Map(shares));
}
