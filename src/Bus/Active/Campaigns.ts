/*
 * Maps each campaign id in a server push to a pair of handlers that unlock or lock its main button
 * and start or end its model. checkOpen() subscribes to the pushes, and nothing opens before it is
 * called. Corps has two flags here as well: opening sets both, a successful reqCorps() clears the
 * red dot, and closing clears corpsIsOpen. Pray and the level rewards also fetch data when they
 * open, so their handlers run on after the push is handled.
 */
import { LevelAwardConst } from '#src/Bus/LevelAward/LevelAwardConst';
import { refreshWelfareButton } from '#src/Bus/SignIn/welfare';
import { MainButton } from '#src/config/buttonIds';
import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import { Deadline } from '#src/framework/time/Deadline';
import { AppraiseMsg, CampaignMsg } from '#src/proto';
import type { Appraise } from './Appraise/Appraise';
import { CorpsView } from './Corps/CorpsView';
import type { Treasures } from './Treasures/Treasures';

interface Campaign {
  open(): void;
  /** Its page may stay open, and must not invite the player any more. */
  close(): void;
}

const unlock = (id: number): void => m.main_m.unLockBtnById(id);
const lock = (id: number): void => m.main_m.lockBtnById(id);
const refresh = (id: number): void => m.main_m.updateBtnById(id);

/** Opens and closes the limited-time campaigns as the server announces them. */
export class Campaigns {
  /**
   * Follows the pushes for campaign 7, and is false until the first one opens it.
   */
  corpsIsOpen = false;
  /** True when the Corps ranking has opened and the player has not viewed it yet. */
  initCorpRedDot = false;

  /** Campaigns by server-side id. */
  private readonly campaigns = new Map<number, Campaign>([
    [
      7,
      {
        open: () => {
          unlock(MainButton.corps);
          // Both flags are set before the refresh, so that the button is updated from the new
          // state.
          this.initCorpRedDot = true;
          this.corpsIsOpen = true;
          refresh(MainButton.corps);
        },
        close: () => {
          lock(MainButton.corps);
          this.corpsIsOpen = false;
        },
      },
    ],
    [
      8,
      {
        open: () => unlock(MainButton.appraise),
        close: () => {
          // The handlers read this.appraise and this.treasures when they run, so the map may be
          // built before the constructor has assigned them.
          this.appraise.end();
          lock(MainButton.appraise);
        },
      },
    ],
    [
      9,
      {
        open: () => void openPray(),
        close: () => {
          m.pray_m.end();
          lock(MainButton.pray);
        },
      },
    ],
    [
      10,
      {
        open: () => unlock(MainButton.treasures),
        close: () => {
          this.treasures.end();
          lock(MainButton.treasures);
        },
      },
    ],
    [11, { open: () => void openLevelAwards(), close: closeLevelAwards }],
  ]);

  constructor(
    private readonly appraise: Appraise,
    private readonly treasures: Treasures,
  ) {}

  /**
   * Resolves to false when no reply comes; the old rankings and the red dot then stay as they
   * were.
   */
  readonly reqCorps = async (): Promise<boolean> => {
    const reply = await askFor(CampaignMsg.rankings, {});
    if (!reply) return false;
    CorpsView.data = reply.campaign_info.map((info) => ({ info, deadline: new Deadline(info.time) }));
    this.initCorpRedDot = false;
    refresh(MainButton.corps);
    return true;
  };

  readonly checkOpen = (): void => {
    onPush(AppraiseMsg.campaignChanged, ({ campaign_id, is_open }) => {
      // An id that is not in the map is ignored, and so is an is_open value other than 0 or 1.
      const campaign = this.campaigns.get(campaign_id);
      if (is_open === 1) campaign?.open();
      else if (is_open === 0) campaign?.close();
    });
  };
}

async function openPray(): Promise<void> {
  unlock(MainButton.pray);
  // The button is unlocked before the request, so it stays available without a reply; only the
  // model and the refresh are skipped.
  if (!(await m.pray_m.sendPrayData())) return;
  m.pray_m.initPrayModel();
  refresh(MainButton.pray);
}

/** The level rewards share their button with other pages, so only their own page is opened and closed. */
async function openLevelAwards(): Promise<void> {
  m.YMain.set_is_open(LevelAwardConst.VIEW_ID, true);
  if (!(await m.levelAward_m.getLevelAward())) return;
  m.levelAward_m.initLevelAwardModel();
  refreshWelfareButton();
}

function closeLevelAwards(): void {
  m.YMain.set_is_open(LevelAwardConst.VIEW_ID, false);
  // The flag is cleared first, so that the tab buttons and the welfare button are refreshed from
  // the closed state.
  m.common_tab.refreshETabViewBtns(undefined, true);
  refreshWelfareButton();
  void m.levelAward_m.end();
}
