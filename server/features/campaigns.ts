/** Time-limited campaigns. Each player's time starts on the day when the campaign's function unlocks. */
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { stateOf } from '#server/game/stateOf';
import { AppraiseMsg } from '#src/proto';
import { isFunctionOpen } from './functions';
import { heldTask } from './tasks/mainLine';

const DAY_SECONDS = 86_400;
const DURATION = 14 * DAY_SECONDS;

interface Campaign {
  /** The client's campaign id. */
  readonly id: number;
  /** Row of cfg_functionopen. */
  readonly opensWith: number;
  /** A deed that is only possible during the campaign. The campaign does not end while the main task needs it. */
  readonly deed?: number;
  /** Gives the player what is left of the campaign, once it is over. */
  readonly settle?: (player: Player) => void;
}

/** Start times by campaign, in seconds since 1970. */
const startsOf = keptState('campaigns.starts', (_: Player) => new Map<number, number>());

const settledOf = keptState('campaigns.settled', (_: Player) => new Set<number>());

export const pushCampaign = (player: Player, campaign_id: number, isOpen: boolean): void =>
  player.push(AppraiseMsg.campaignChanged, { campaign_id, is_open: Number(isOpen) });

/** Registers a campaign. Clients are notified when it opens and closes. */
export function addCampaign({ id, opensWith, deed, settle }: Campaign) {
  const announcedOf = stateOf((_: Player) => ({ isOpen: false }));

  function startOf(player: Player): number {
    const starts = startsOf(player);
    if (!starts.has(id) && isFunctionOpen(player, opensWith)) starts.set(id, player.game.seconds);
    return starts.get(id) ?? player.game.seconds;
  }

  function endOf(player: Player): number {
    const end = startOf(player) + DURATION;
    const isNeeded = deed !== undefined && heldTask(player)?.target1_type === deed;
    return isNeeded ? Math.max(end, player.game.seconds + DAY_SECONDS) : end;
  }

  const secondsLeft = (player: Player): number => Math.max(0, endOf(player) - player.game.seconds);
  const isOver = (player: Player): boolean => secondsLeft(player) === 0;

  function pushState(player: Player): void {
    const isOpen = !isOver(player);
    announcedOf(player).isOpen = isOpen;
    pushCampaign(player, id, isOpen);
    const settled = settledOf(player);
    if (isOpen) settled.delete(id);
    else if (!settled.has(id)) {
      settled.add(id);
      settle?.(player);
    }
  }

  login.on(pushState);
  second.on(({ online }) => {
    for (const player of online) if (announcedOf(player).isOpen === isOver(player)) pushState(player);
  });

  return { startOf, endOf, isOver, secondsLeft };
}
