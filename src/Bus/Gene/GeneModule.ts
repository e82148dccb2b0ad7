/*
 * Joins the parts of the gene feature into the one object that other code reaches as m.gene_m.
 * Server pushes go into the store first, then open screens are updated and the red dots are
 * computed from the new data. Apart from these handlers the class holds little logic: it passes on
 * functions of its parts under its own name. Functions are copied once at construction, while
 * values that can be replaced later are exposed as getters.
 */
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { GeneMsg, type Sc_10100001, type Sc_10100002, type Sc_10100012 } from '#src/proto';
import { GeneRedDots } from './GeneRedDots';
import { GeneRefresh } from './GeneRefresh';
import { GeneRequests } from './GeneRequests';
import { GeneStore } from './GeneStore';
import { GeneWindow } from './GeneWindow';
import { filterGenes, filterRule } from './geneFilters';
import { getGeneAffineID, getGeneUnlockID, getGeneUnlockItem } from './geneKeys';
import { attribute, geneAttribute, mergeMaterial, setImgSize, sizeMap } from './geneLook';
import { GenePage } from './genePages';
import { geneViews } from './geneViews';
import { Mutation } from './Mutation';
import { NewGene } from './NewGene';

declare global {
  interface Modules {
    gene_m: GeneModule;
  }
}

/**
 * The player's genes: in the bag, in the storage and absorbed by heroes. The server owns them; this manager caches,
 * queries and shows them.
 */
@Injectable(moduleInjector)
export class GeneModule extends Module {
  static override readonly _name = 'gene_m';

  /**
   * The order of these fields matters, because initialisers run from top to bottom. Mutation,
   * requests and red dots receive the store, and refresh receives the red dots and requests, so
   * each part must stand below those it is given. The copies further down need all of them.
   */
  private readonly store = new GeneStore();
  private readonly window = new GeneWindow();
  private readonly mutation = new Mutation(this.store);
  private readonly requests = new GeneRequests(this.store, this.mutation);
  private readonly redDots = new GeneRedDots(this.store, this.window);
  private readonly refresh = new GeneRefresh(this.store, this.redDots, this.requests);
  private readonly newGene = new NewGene();

  override afterStart(): void {
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  }

  /** Listens to the server's gene pushes. */
  doBeforeLogin(): void {
    // The handlers are arrow functions held in fields, so they keep this module as this when they
    // are passed on their own.
    onPush(GeneMsg.ListenGeneBagInitProto, this.FirstBagStorage);
    onPush(GeneMsg.ListenGeneBagOneItemProto, this.ListenGeneBagOneItem);
    onPush(GeneMsg.ListenRoleGeneProto, this.ListenRoleGene);
  }

  doAfterLogin(): void {
    for (const view of geneViews) m.uiMgr.registUI(view);
  }

  /**
   * Tells the window which view has opened and attaches the listeners for bag and coin changes.
   * They are called with this module as context, so a handler that needs its GeneRefresh must be
   * bound to it already.
   */
  onFuncOpen({ view_id }: { readonly view_id: ViewId }): void {
    this.window.onOpened(view_id);
    m.bag_m.item_num_change.add(this.refresh.onBagChange, this);
    m.YMain.coinItemChange.add(this.refresh.onMoneyChange, this);
  }

  // ── Server updates ──

  /** Sent at each login, which may follow a lost connection. */
  private readonly FirstBagStorage = (data: Sc_10100001): void => {
    this.store.take(data);
    // Screens that are not shown are skipped. Those that are open would otherwise keep drawing the
    // genes from before the new login.
    for (const view of [GenePage.store, 'GeneStorageUIView'] as const) m.uiMgr.shownUI(view)?.onUpdateUI();
  };

  /**
   * Handles gained, changed and removed genes. The store is changed first, because the page
   * update, the popup and the red dots all read from it.
   */
  private readonly ListenGeneBagOneItem = (data: Sc_10100002): void => {
    this.store.change(data);
    // Takes the first open page in this order, so at most one is updated here. With both store and
    // merge open, it is the store.
    const page = [GenePage.store, GenePage.injection, GenePage.merge].find((view) => m.uiMgr.isShowing(view));
    if (page) m.uiMgr.updateUI(page);
    // The popup is left out while the store page or the storage view is open. Just the first gene
    // of the push is passed on; for an empty list that is undefined, the same as calling
    // showNewGene without a gene.
    if (page !== GenePage.store && !m.uiMgr.isShowing('GeneStorageUIView')) void this.showNewGene(data.gene_msg[0]);
    this.allRelatedRedot();
  };

  /**
   * A changed slot or affinity can alter several red dots, so they are computed again once the
   * heroes are stored.
   */
  private readonly ListenRoleGene = (data: Sc_10100012): void => {
    this.store.takeHeroes(data);
    this.allRelatedRedot();
  };

  // ── Genes. Location 1 is the bag, any other one the storage ──

  readonly geneMap = this.store.geneMap;
  /**
   * Read at each access and so follows a map that the store replaces. geneMap above is taken once
   * and stays correct as long as the store changes that same object in place.
   */
  get roleOwnGeneMap() {
    return this.store.roleOwnGeneMap;
  }
  /**
   * Copied without their owner, like the other functions passed on in this class. They have to be
   * arrow functions or bound ones, since an ordinary method called here would get this module as
   * this.
   */
  readonly getRoleGene = this.store.getRoleGene;
  readonly allInjectionGenes = this.store.allInjectionGenes;
  readonly oneGeneByUid = this.store.oneGeneByUid;
  readonly findGene = this.store.findGene;
  readonly findExcludeGene = this.store.findExcludeGene;
  readonly allGeneByProfession = this.store.allGeneByProfession;
  readonly gene_sort = this.store.gene_sort;
  /** Returns the bag's genes that match the filter indices; -1 matches all. */
  readonly gene_bag = this.store.gene_bag;
  readonly gene_repository = this.store.gene_repository;
  readonly gene_bag_num = this.store.gene_bag_num;
  readonly gene_repository_num = this.store.gene_repository_num;

  readonly filter_rule = filterRule;
  readonly filter_rule_star = () => filterRule.star;
  readonly filter_rule_level = () => filterRule.level;
  readonly filter_rule_decompose = () => filterRule.decompose;
  readonly gene_filter = filterGenes;
  /**
   * Adds the rule list, so callers pass an index alone. With -1 no rule narrows the result.
   */
  readonly decompose_filter = (index: number) => this.store.decompose_filter(index, filterRule.decompose);

  // ── Keys and rows ──

  readonly getGeneUnlockID = getGeneUnlockID;
  readonly getGeneUnlockItem = getGeneUnlockItem;
  readonly getGeneAffineID = getGeneAffineID;
  get maxGeneLv(): number {
    return this.window.maxGeneLv;
  }

  // ── Requests ──

  readonly GeneWearProto = this.requests.GeneWearProto;
  readonly GenePushToEntrepot = this.requests.GenePushToEntrepot;
  readonly GenePullToBag = this.requests.GenePullToBag;
  readonly GeneUnlockPosProto = this.requests.GeneUnlockPosProto;
  readonly GeneStrengProto = this.requests.GeneStrengProto;
  readonly GeneFuseProto = this.requests.GeneFuseProto;
  readonly reqResolveGene = this.requests.reqResolveGene;
  readonly GeneAffineProto = this.requests.GeneAffineProto;
  readonly GeneBagFullProto = this.requests.GeneBagFullProto;
  readonly setAutoDecompose = this.requests.setAutoDecompose;
  /**
   * A getter, because the setting can change after construction and a copied boolean would keep
   * its first value.
   */
  get isAutoDecompose(): boolean {
    return this.store.isAutoDecompose;
  }
  readonly reqAffineAttr = this.requests.reqAffineAttr;
  readonly reqGeneBook = this.requests.reqGeneBook;
  readonly oneDecomposeDialog = this.requests.oneDecomposeDialog;

  // ── Screens ──

  readonly showGeneInjection = this.window.showGeneInjection;
  readonly showGeneUnlock = this.window.showGeneUnlock;
  readonly showGeneStrong = this.window.showGeneStrong;
  readonly showGeneMerge = this.window.showGeneMerge;
  readonly showGeneAffinity = this.window.showGeneAffinity;
  readonly showGeneStore = this.window.showGeneStore;
  readonly showGeneBook = this.window.showGeneBook;
  readonly showGeneDecompose = this.window.showGeneDecompose;
  readonly showGeneStorage = this.window.showGeneStorage;
  readonly showGeneReplace = this.window.showGeneReplace;
  readonly showGeneSelectMerge = this.window.showGeneSelectMerge;
  readonly showGeneUnlockPopup = this.window.showGeneUnlockPopup;
  readonly showGeneAndShowUnlockAnim = this.window.showGeneAndShowUnlockAnim;
  readonly showNewGene = this.newGene.showNewGene;
  get storePopupGene() {
    return this.newGene.storePopupGene;
  }

  // ── Mutation ──

  readonly calculateMutation = this.mutation.calculateMutation;
  readonly getMutationLevel = this.mutation.getMutationLevel;
  readonly getGeneInjectionEffectID = this.mutation.getGeneInjectionEffectID;
  readonly showGeneMutation = this.mutation.showGeneMutation;
  readonly hideGeneMutation = this.mutation.hideGeneMutation;
  readonly showHerosPopup = this.mutation.showHerosPopup;
  readonly hideHerosPopup = this.mutation.hideHerosPopup;
  readonly onShowEnded = this.mutation.onShowEnded;
  /** True while a hero's new form is being shown. */
  get isPlayHeroUI(): boolean {
    return this.mutation.isPlayHeroUI;
  }

  // ── Red dots. The page checks take an optional hero ──

  readonly redot_all = this.window.redot_all;
  readonly show_main = this.window.show_main;
  /**
   * The red dot checks assign this while they run, so it has to be read from the window each time.
   * It is undefined until one of them finds something.
   */
  get openView() {
    return this.window.openView;
  }
  readonly openList = this.window.openList;
  /**
   * The page checks also write: the first one that is true stores its opener in openView, and
   * later ones leave that in place. The order in which they are called therefore decides which
   * page opens.
   */
  readonly redot_gene_injection = this.redDots.redot_gene_injection;
  readonly redot_gene_unlock = this.redDots.redot_gene_unlock;
  readonly redot_gene_strong = this.redDots.redot_gene_strong;
  readonly redot_gene_merge = this.redDots.redot_gene_merge;
  readonly redot_gene_affinity = this.redDots.redot_gene_affinity;
  readonly redot_gene_store = this.redDots.redot_gene_store;
  readonly redot_gene_book = this.redDots.redot_gene_book;
  /**
   * The slot checks leave openView alone. This one takes the gene's present level and tests the
   * row of the next: for level 3 it reads row 4, and a missing row means no red dot.
   */
  readonly redot_slot_strong = this.redDots.redot_slot_strong;
  readonly redot_slot_merge = this.redDots.redot_slot_merge;
  readonly redot_slot_affine = this.redDots.redot_slot_affine;
  /**
   * A slot without an affinity entry counts as level 0. The result is undefined for a hero without
   * gene data or a level without a row.
   */
  readonly affineMaterials = this.redDots.affineMaterials;
  /**
   * A starless gene gives way to one of another kind with a star, unless the hero already wears
   * that kind. A held gene with a star yields just to its own kind, with more stars or, at equal
   * stars, a higher level.
   */
  readonly isBetterGene = this.redDots.isBetterGene;
  /**
   * Looks at the first five heroes at most, so a sixth is covered by a page check when its id is
   * passed.
   */
  readonly ergodicRoles = this.redDots.ergodicRoles;
  readonly allRelatedRedot = this.refresh.allRelatedRedot;
  /**
   * The book object can be replaced as a whole, so both values are read through it. It starts with
   * no records and progress 0, and without records no gene counts as addable.
   */
  get geneBookArr() {
    return this.redDots.book.records;
  }
  get customs_id(): number {
    return this.redDots.book.customs_id;
  }

  // ── Looks ──

  readonly setStars = showStars;
  readonly geneQulity = geneFrame;
  readonly attribute = attribute;
  readonly geneAttribute = geneAttribute;
  readonly mergeMaterial = mergeMaterial;
  readonly sizeMap = sizeMap;
  readonly setImgSize = setImgSize;
}
