/*
 * Supplies the shared season page with the running season's board, which `load` requests, and with
 * dates and standing that come from the arena's main data.
 */
import { LanguageId } from '#src/config/LanguageId';
import { ArenaSeasonViewUI } from '#src/ui/scenes/Arena/ArenaSeasonViewUI';
import { SeasonPage, seasonFiles } from './SeasonPage';

declare global {
  interface Views {
    ArenaSeasonUIView: ArenaSeasonUIView;
  }
}

/** The ranking of the current season. */
export class ArenaSeasonUIView extends SeasonPage {
  static readonly _name = 'ArenaSeasonUIView';
  static readonly ress = [...ArenaSeasonViewUI.ress, ...seasonFiles];
  protected override readonly rule = LanguageId.ARENA_LISTNOTICE_3;

  protected override make = () => new ArenaSeasonViewUI();
  protected override load = () => m.arena_m.send_Season_Data();

  protected override get board() {
    return m.arena_m.arenaItem.seasonData;
  }
  protected override get dates() {
    return { begin: m.arena_m.openDate, end: m.arena_m.closeDate };
  }
  /**
   * Taken from the player's own standing and not from the board, so it does not depend on being
   * listed there. `rank_num` is the place, `rank` the tier.
   */
  protected override get own() {
    const { rank, rank_num, rank_score } = m.arena_m.arenaItem.challengeDatas.arena_data;
    return { place: rank_num, tier: rank, score: rank_score };
  }
}
