/*
 * Requests the list of pieces that can be melted, opens the melting page with it and sends the
 * chosen pieces back. Both replies have the same shape and pass through `take`, which shows a
 * refusal or replaces the stored state. Pages are opened or redrawn only after that, so they find
 * the new state.
 */
import { orderBy } from 'es-toolkit';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { spend } from '#src/Bus/Common/spend';
import { AudioEffectType } from '#src/framework/audio/AudioType';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { ask, isFine } from '#src/framework/network/replies';
import { EquipMsg, type Pt_GoodsList, type Sc_10060004 } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { refuseBy } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';

export interface MeltState {
  readonly melting_exp: number;
  readonly melting_lvl: number;
  /** The pieces that can be melted: nobody needs them. */
  readonly item_list: readonly Pt_GoodsList[];
}

type MeltReply = Sc_10060004;

/** Turns surplus equipment into experience for permanent attributes. The server decides which pieces are eligible. */
export class Melting {
  /**
   * Undefined until the first accepted reply. A refusal leaves the previous state in place.
   */
  curMeltData: MeltState | undefined;

  readonly showEquipMelt = async (): Promise<void> => {
    await this.EquipMeltUIs();
  };

  readonly EquipMeltUIs = async (): Promise<MeltReply | undefined> => {
    const reply = await askToOpen('EquipMeltUIView', ask(EquipMsg.EquipMeltUIsProto, { melting: 1 }));
    // `take` stores the state before the page opens. Without a reply, or after a refusal, the page
    // stays closed.
    if (reply && this.take(reply)) await m.uiMgr.showUI('EquipMeltUIView');
    return reply;
  };

  readonly EquipMelt = async (pieces: readonly Pt_GoodsList[]): Promise<MeltReply> => {
    const reply = await spend(EquipMsg.EquipMeltProto, { item_list: [...pieces] });
    if (!this.take(reply)) return reply;
    // What was ticked is gone, so the second tap of a double tap would be refused.
    catchSecondTap();
    showDone();
    this.updateMeltUI();
    SoundPlayer.ins().playEffect(AudioEffectType.FORGE_EQUIP);
    return reply;
  };

  /** Also redraws the bag page. */
  readonly updateMeltUI = (): void => {
    m.uiMgr.updateUI('EquipMeltUIView');
    m.uiMgr.updateUI('BagUIView');
  };

  readonly hideMeltUI = (): void => m.uiMgr.hideUI('EquipMeltUIView');
  readonly showEquipMeltRule = () => m.uiMgr.showUI('MeltRuleTipsUIView');
  readonly getCurMeltData = (): MeltState | undefined => this.curMeltData;

  /**
   * Returns whether the reply was accepted. Callers must stop on false, since the refusal has
   * already been shown.
   */
  private take(reply: MeltReply): boolean {
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return false;
    }
    const { melting_exp, melting_lvl, item_list } = reply;
    this.curMeltData = { melting_exp, melting_lvl, item_list: inMeltOrder(item_list) };
    return true;
  }
}

/**
 * Sorts by the first sort value and then by the second, both descending. Sort values 7, [7, 3] and
 * 9 come out as 9, [7, 3], 7.
 */
const inMeltOrder = (pieces: readonly Pt_GoodsList[]): Pt_GoodsList[] => {
  const place =
    (index: number) =>
    ({ item_id }: Pt_GoodsList): number =>
      [m.st.GetItemSort(item_id) ?? 0].flat()[index] ?? 0;
  return orderBy([...pieces], [place(0), place(1)], ['desc', 'desc']);
};
