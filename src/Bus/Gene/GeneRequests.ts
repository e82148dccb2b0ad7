import { set, timer } from '#engine';
import { spend } from '#src/Bus/Common/spend';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import { sumById } from '#src/config/sumById';
import { askFor, isFine } from '#src/framework/network/replies';
import {
  GeneBookMsg,
  GeneMsg,
  type Id,
  type Pt_ComposeItemList,
  type Pt_GeneMsg,
  type Sc_10100007,
  type Sc_10100016,
  type Sc_10650001,
} from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { refuseBy } from '#src/ui/tips/refusals';
import { Toast } from '#src/ui/tips/Toast';
import type { GeneStore } from './GeneStore';
import { GenePage } from './genePages';
import type { Mutation } from './Mutation';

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

/** The gene requests. After a refusal the player sees the reason, nothing changes and there is no reply. */
export class GeneRequests {
  constructor(
    private readonly store: GeneStore,
    private readonly mutation: Mutation,
  ) {}

  // ── Genes of a hero ──

  /** Absorbs a gene. The slot's new content comes with the server's pushes. */
  readonly GeneWearProto = async (hid: Id, geneId: Id, pos: number): Promise<void> => {
    const reply = await askFor(GeneMsg.GeneWearProto, { hero_id: hid, gene_id: geneId, pos_id: pos });
    if (reply) m.uiMgr.shownUI(GenePage.injection)?.onUpdateUI();
  };

  /** Unlocks the hero's next slots. */
  readonly GeneUnlockPosProto = async (hid: Id): Promise<Sc_10100007 | undefined> => {
    const reply = await askFor(GeneMsg.GeneUnlockPosProto, { id: hid });
    const record = this.store.getRoleGene(hid);
    if (reply && record) {
      record.talent_lv = reply.talent_lv;
      // After a reconnect the new slots arrive before this reply.
      const opened = reply.pos_id.filter((pos) => !this.store.slotOf(hid, pos));
      record.hero_genes_info.push(...opened.map((pos_id) => ({ pos_id, gene_item: null })));
    }
    return reply;
  };

  /** `flag` is 1 for one level and 2 for a quick upgrade of several levels. */
  readonly GeneStrengProto = async (hid: Id, geneId: Id, pos: number, flag: number): Promise<boolean> => {
    const reply = await askFor(GeneMsg.GeneStrengProto, { hero_id: hid, gene_id: geneId, pos_id: pos, flag });
    const slot = this.store.slotOf(hid, pos);
    if (reply && slot) slot.gene_item = reply.gene_msg;
    return Boolean(reply);
  };

  /** Raises a gene's stars. `costIds` are the genes of other kinds that it consumes. */
  readonly GeneFuseProto = async (hid: Id, geneId: Id, pos: number, costIds: readonly Id[]): Promise<boolean> => {
    const body = { hero_id: hid, gene_id: geneId, pos_id: pos, cost_gene_list: [...costIds] };
    const reply = await spend(GeneMsg.GeneFuseProto, body);
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return false;
    }
    this.mutation.watchLevel(hid, () => {
      const gene = this.store.slotOf(hid, pos)?.gene_item;
      if (gene && reply.gene_msg) set(gene, fieldsOf(reply.gene_msg));
    });
    return true;
  };

  /** Spends an item to raise a slot's affinity. */
  readonly GeneAffineProto = async (hid: Id, pos: number, itemId: number): Promise<boolean> => {
    const reply = await askFor(GeneMsg.GeneAffineProto, { id: hid, pos_id: pos, item_id: itemId });
    if (!reply) return false;
    const affinities = this.store.getRoleGene(hid)?.hero_genes_aff;
    const affinity = { pos_id: pos, lv: reply.gene_aff_lv, exp: reply.gene_aff_exp };
    const known = affinities?.find(({ pos_id }) => pos_id === pos);
    if (known) set(known, affinity);
    else affinities?.push(affinity);
    return true;
  };

  readonly reqAffineAttr = (hid: Id): Promise<Sc_10100016 | undefined> =>
    askFor(GeneMsg.GeneAffineAttrProto, { id: hid });

  // ── Bag and storage ──

  readonly GenePushToEntrepot = async (id: Id): Promise<boolean> => {
    const reply = await askFor(GeneMsg.GenePushInStorageProto, { id });
    if (reply) Toast.Show('放入成功！');
    return Boolean(reply);
  };

  readonly GenePullToBag = async (ids: readonly Id[]): Promise<boolean> => {
    if (ids.length === 0) {
      Toast.Show('未选中要取出的基因！');
      return false;
    }
    const reply = await askFor(GeneMsg.GenePullOutStorageProto, { id: [...ids] });
    if (reply) Toast.Show('取出成功！');
    return Boolean(reply);
  };

  readonly GeneBagFullProto = () => askFor(GeneMsg.GeneBagFullProto, { id: 1 });

  // ── Decomposing ──

  readonly reqResolveGene = async (ids: readonly Id[]): Promise<boolean> => {
    const reply = await spend(GeneMsg.GeneResolveProto, { gene_id_list: [...ids] });
    if (isFine(reply)) showGains(reply.item_list);
    else refuseBy(reply.res);
    return isFine(reply);
  };

  /** `flag`: 1 on, 0 off. */
  readonly setAutoDecompose = (flag: number) => askFor(GeneMsg.GeneSetAutoResolveProto, { if_atuo_resolve: flag });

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

  /** `type` is 1 for the player's classes and 0 for the others. */
  readonly reqGeneBook = (type: number): Promise<Sc_10650001 | undefined> => askFor(GeneBookMsg.info, { type });
}

/** Shows one tip per item, one after another. */
function showGains(gains: readonly Pt_ComposeItemList[]): void {
  [...sumById(gains.map(({ id, num }) => [id, num]))]
    .sort(([a], [b]) => a - b)
    .filter(([id]) => m.st.GetItemData(id))
    .forEach(([id, count], place) => {
      const show = () => D2TweenEffectUtil.showTipsDownToUp(`恭喜获得${m.st.GetItemName(id)}*${count}`, 26);
      if (place === 0) show();
      else timer.once(GAIN_DELAY * place, null, show);
    });
}
