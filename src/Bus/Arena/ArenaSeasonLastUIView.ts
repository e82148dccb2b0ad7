/*
 * Supplies the shared season page with last season's board, dates and own row, all read from
 * `arenaItem` after `load` has filled them.
 */
import { LanguageId } from '#src/config/LanguageId';
import { ArenaSeasonLastViewUI } from '#src/ui/scenes/Arena/ArenaSeasonLastViewUI';
import { SeasonPage, seasonFiles } from './SeasonPage';

declare global {
  interface Views {
    ArenaSeasonLastUIView: ArenaSeasonLastUIView;
  }
}

/**
 * Seven days in seconds: 7 × 86,400.
 */
const WEEK = 604_800;

/** The final ranking of the last season. */
export class ArenaSeasonLastUIView extends SeasonPage {
  static readonly _name = 'ArenaSeasonLastUIView';
  static readonly ress = [...ArenaSeasonLastViewUI.ress, ...seasonFiles];
  protected override readonly rule = LanguageId.ARENA_LISTNOTICE_4;

  protected override make = () => new ArenaSeasonLastViewUI();
  protected override load = () => m.arena_m.send_Season_Last_Data();

  protected override get board() {
    return m.arena_m.arenaItem.seasonLastData;
  }
  /**
   * Only the end is stored, so the beginning is derived: an end of 1,000,000 gives 395,200. An end
   * of zero stays zero instead of turning negative.
   */
  protected override get dates() {
    const end = m.arena_m.arenaItem.seasonLastData_End_Time;
    return { begin: end && end - WEEK, end };
  }
  protected override get own() {
    const row = m.arena_m.arenaItem.seasonLastOwn;
    return row && { place: row.role_rank_id, tier: row.role_rank, score: row.role_rank_score };
  }
}
