import { set, timer } from '#engine';
import { spend } from '#src/Bus/Common/spend';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import { isFine } from '#src/framework/network/replies';
import {
  GeneBookMsg,
  GeneMsg,
  type Id,
  type Pt_ComposeItemList,
  type Pt_GeneMsg,
  type Replies,
  type Sc_10650001,
} from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { refuseBy } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import type { GeneStore } from './GeneStore';
import { GenePage } from './genePages';
import type { Mutation } from './Mutation';

/** Receives the reply of a successful request. */
type Done<RequestId extends keyof Replies> = ((reply: Replies[RequestId]) => void) | null;

/** Delay between the tips that list the gains from decomposing. */
const GAIN_DELAY = 500;
const CONFIRM_DECOMPOSE = "分解获得[color='#62E643']{0}[-],是否确认分解";

/** A decoded message keeps its defaults on the prototype, so the fields are copied by name. */
const fieldsOf = ({ id, base_id, strg_rank, star_rank, limit_id, num }: Pt_GeneMsg): Pt_GeneMsg => ({
  id,
  base_id,
  strg_rank,
  star_rank,
  limit_id,
  num,
});

/** The gene requests. On a refusal the player sees the reason and nothing changes. */
export class GeneRequests {
  constructor(
    private readonly store: GeneStore,
    private readonly mutation: Mutation,
  ) {}

  // ── Genes of a hero ──

  /** Absorbs a gene. The slot's new content comes with the server's pushes. */
  readonly GeneWearProto = (hid: Id, geneId: Id, pos: number, done?: Done<GeneMsg.GeneWearProto>): void => {
    const wasEmpty = !this.store.slotOf(hid, pos)?.gene_item;
    m.netMgr.request2(GeneMsg.GeneWearProto, { hero_id: hid, gene_id: geneId, pos_id: pos }, (reply) => {
      if (m.uiMgr.isShowing(GenePage.injection)) {
        m.uiMgr.updateUI(GenePage.injection, wasEmpty ? { roleUid: hid } : undefined);
      }
      done?.(reply);
    });
  };

  /** Unlocks the hero's next slots. */
  readonly GeneUnlockPosProto = (hid: Id, done?: Done<GeneMsg.GeneUnlockPosProto>): void =>
    m.netMgr.request2(GeneMsg.GeneUnlockPosProto, { id: hid }, (reply) => {
      const record = this.store.getRoleGene(hid);
      if (record) {
        record.talent_lv = reply.talent_lv;
        // After a reconnect the new slots arrive before this reply.
        const opened = reply.pos_id.filter((pos) => !this.store.slotOf(hid, pos));
        record.hero_genes_info.push(...opened.map((pos_id) => ({ pos_id, gene_item: null })));
      }
      done?.(reply);
    });

  /** `flag` is 1 for one level and 2 for a quick upgrade of several levels. */
  readonly GeneStrengProto = (
    hid: Id,
    geneId: Id,
    pos: number,
    flag: number,
    done?: Done<GeneMsg.GeneStrengProto>,
  ): void =>
    m.netMgr.request2(GeneMsg.GeneStrengProto, { hero_id: hid, gene_id: geneId, pos_id: pos, flag }, (reply) => {
      const slot = this.store.slotOf(hid, pos);
      if (slot) slot.gene_item = reply.gene_msg;
      done?.(reply);
    });

  /** Raises a gene's stars. `costIds` are the genes of other kinds that it consumes. */
  readonly GeneFuseProto = async (
    hid: Id,
    geneId: Id,
    pos: number,
    costIds: readonly Id[],
    done?: Done<GeneMsg.GeneFuseProto>,
  ): Promise<void> => {
    const body = { hero_id: hid, gene_id: geneId, pos_id: pos, cost_gene_list: [...costIds] };
    const reply = await spend(GeneMsg.GeneFuseProto, body);
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return;
    }
    this.mutation.watchLevel(hid, () => {
      const gene = this.store.slotOf(hid, pos)?.gene_item;
      if (gene && reply.gene_msg) set(gene, fieldsOf(reply.gene_msg));
      done?.(reply);
    });
  };

  /** Spends an item to raise a slot's affinity. */
  readonly GeneAffineProto = (hid: Id, pos: number, itemId: number, done?: Done<GeneMsg.GeneAffineProto>): void =>
    m.netMgr.request2(GeneMsg.GeneAffineProto, { id: hid, pos_id: pos, item_id: itemId }, (reply) => {
      const affinities = this.store.getRoleGene(hid)?.hero_genes_aff;
      const affinity = { pos_id: pos, lv: reply.gene_aff_lv, exp: reply.gene_aff_exp };
      const known = affinities?.find(({ pos_id }) => pos_id === pos);
      if (known) set(known, affinity);
      else affinities?.push(affinity);
      done?.(reply);
    });

  readonly reqAffineAttr = (hid: Id, done?: Done<GeneMsg.GeneAffineAttrProto>): void =>
    m.netMgr.request2(GeneMsg.GeneAffineAttrProto, { id: hid }, (reply) => done?.(reply));

  // ── Bag and storage ──

  readonly GenePushToEntrepot = (id: Id, done?: Done<GeneMsg.GenePushInStorageProto>): void =>
    m.netMgr.request2(GeneMsg.GenePushInStorageProto, { id }, (reply) => {
      Toast.Show('放入成功！');
      done?.(reply);
    });

  readonly GenePullToBag = (ids: readonly Id[], done?: Done<GeneMsg.GenePullOutStorageProto>): void => {
    if (ids.length === 0) {
      Toast.Show('未选中要取出的基因！');
      return;
    }
    m.netMgr.request2(GeneMsg.GenePullOutStorageProto, { id: [...ids] }, (reply) => {
      Toast.Show('取出成功！');
      done?.(reply);
    });
  };

  readonly GeneBagFullProto = (done?: Done<GeneMsg.GeneBagFullProto>): void =>
    m.netMgr.request2(GeneMsg.GeneBagFullProto, { id: 1 }, (reply) => done?.(reply));

  // ── Decomposing ──

  readonly reqResolveGene = async (ids: readonly Id[], done?: Done<GeneMsg.GeneResolveProto>): Promise<void> => {
    const reply = await spend(GeneMsg.GeneResolveProto, { gene_id_list: [...ids] });
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return;
    }
    showGains(reply.item_list);
    done?.(reply);
  };

  /** `flag`: 1 on, 0 off. */
  readonly setAutoDecompose = (flag: number, done?: Done<GeneMsg.GeneSetAutoResolveProto>): void =>
    m.netMgr.request2(GeneMsg.GeneSetAutoResolveProto, { if_atuo_resolve: flag }, (reply) => done?.(reply));

  /** Asks for confirmation, then decomposes a gene from the bag. */
  readonly oneDecomposeDialog = (id: Id): void => {
    const gene = this.store.oneGeneByUid(id);
    const [itemId, count] = (gene && m.st.GetGeneResolveGain(gene.base_id)) ?? [];
    if (!itemId) return;
    m.common_tips.showTipsDialog({
      content: formatText(CONFIRM_DECOMPOSE, `${m.st.GetItemName(itemId)}*${count}`),
      sureBtn: { btnName: m.st.getLanguage(LanguageId.COM_CONFIRM), cb: () => void this.reqResolveGene([id]) },
      cancelBtn: {},
    });
  };

  // ── The book ──

  /** `type` is 1 for the player's classes and 0 for the others. Never settles if the server refuses. */
  readonly reqGeneBook = (type: number): Promise<Sc_10650001> =>
    new Promise((resolve) => {
      m.netMgr.tagLogReq(GeneBookMsg.info, { type }, (isFine, reply, code) => {
        if (isFine) resolve(reply);
        else m.netMgr.showNetError(code);
      });
    });
}

/** Shows one tip per item, one after another. */
function showGains(gains: readonly Pt_ComposeItemList[]): void {
  const sums = new Map<number, number>();
  for (const { id, num } of gains) sums.set(id, (sums.get(id) ?? 0) + num);
  [...sums]
    .sort(([a], [b]) => a - b)
    .filter(([id]) => m.st.GetItemData(id))
    .forEach(([id, count], place) => {
      const show = () => D2TweenEffectUtil.showTipsDownToUp(`恭喜获得${m.st.GetItemName(id)}*${count}`, 26);
      if (place === 0) show();
      else timer.once(GAIN_DELAY * place, null, show);
    });
}
