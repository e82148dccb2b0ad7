/** What a player earns by the hour, awake or asleep. */
import { handle } from '../game/handlers';
import { login } from '../game/moments';
import type { Player } from '../game/Player';
import { Code, refuse } from '../game/Refusal';
import { stateOf } from '../game/stateOf';
import { Currency, giveAssets } from './assets';
import { giveExperience } from './heroes/experience';
import { currentStage } from './stageProgress';

/** Rows of cfg_general. */
const tunable = { longestMinutes: 42, pauseSeconds: 43 };

const hangUpOf = stateOf(({ createdAt }: Player) => ({ since: createdAt, meltsByItself: 0 }));

const secondsOf = (player: Player): number => player.game.seconds - hangUpOf(player).since;

function earnings(player: Player): { exp: number; gold: number } {
  const { drop_exp = 0, drop_gold = 0 } = currentStage(player) ?? {};
  const longest = player.game.st.generalCfg(tunable.longestMinutes) ?? 0;
  const minutes = Math.min(secondsOf(player) / 60, longest);
  return { exp: Math.floor(drop_exp * minutes), gold: Math.floor(drop_gold * minutes) };
}

login.on((player) => player.push(10040007, { exp_income: currentStage(player)?.drop_exp ?? 0 }));

handle(10040011, (player) => ({ on_hook_time: secondsOf(player) }));

handle(10040012, (player) => {
  const { exp, gold } = earnings(player);
  return {
    arward_exp: exp,
    arward_list: { award_asset: gold > 0 ? [{ asset_type: Currency.gold, asset_num: gold }] : [] },
    on_hook_time: secondsOf(player),
    is_auto: hangUpOf(player).meltsByItself,
  };
});

handle(10040009, (player) => {
  if (secondsOf(player) < (player.game.st.generalCfg(tunable.pauseSeconds) ?? 0)) refuse(Code.tooSoon);
  const { exp, gold } = earnings(player);
  hangUpOf(player).since = player.game.seconds;
  giveExperience(player, exp);
  giveAssets(player, [[Currency.gold, gold]]);
});

handle(10040013, (player, { is_auto }) => {
  hangUpOf(player).meltsByItself = is_auto ? 1 : 0;
});
