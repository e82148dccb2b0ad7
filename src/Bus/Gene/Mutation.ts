import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { mutationLevel, mutationRate } from '#src/config/genes';
import type { Id } from '#src/proto';
import { filledSlots, type GeneStore } from './GeneStore';
import { getGeneUnlockID } from './geneKeys';

const MUTATION_VIEW = 'GeneMutationUIView';
const SHOW_VIEW = 'GeneUnlockShowUIView';

/** Data for the mutation view. */
export interface MutationData {
  /** True if the level has just risen. */
  readonly autoPopup: boolean;
  /** The mutation rate, in percent. */
  readonly mutationValue: number;
  /** Class of the hero. */
  readonly hero_id: number;
  /** Row of `cfg_genestarlvl`, 0 for none. */
  readonly mutationId: number;
}

/** A hero mutates further the more stars its genes have, which changes its appearance. */
export class Mutation {
  /** True while a hero's new form is being shown. The mutation view waits until it ends. */
  isPlayHeroUI = false;
  mutationAction: (() => void) | undefined;

  constructor(private readonly store: GeneStore) {}

  /** Returns the mutation rate in percent. */
  readonly calculateMutation = (hid: Id | string): number =>
    mutationRate(
      m.st,
      filledSlots(this.store.getRoleGene(hid)).map(({ gene_item }) => gene_item),
    );

  readonly getMutationLevel = (value: number): Tables['cfg_genestarlvl'] | undefined =>
    mutationLevel(m.st.table.cfg_genestarlvl, value);

  /** Returns an empty string for a hero without mutation, and undefined until the genes are loaded. */
  readonly getGeneInjectionEffectID = (hid: Id | string): string | undefined => {
    if (!this.store.roleOwnGeneMap) return undefined;
    const level = this.getMutationLevel(this.calculateMutation(hid));
    const record = this.store.getRoleGene(hid);
    return level && record ? getGeneUnlockID(record.hero_id, level.show) : '';
  };

  /** Runs `change` and announces the new mutation level if it rises. */
  readonly watchLevel = (hid: Id, change: () => void): void => {
    const levelNow = () => this.getMutationLevel(this.calculateMutation(hid));
    const before = levelNow();
    change();
    const level = levelNow();
    const classId = this.store.getRoleGene(hid)?.hero_id;
    if (!level || !classId || level.id <= (before?.id ?? 0)) return;
    if (level.show > (before?.show ?? 0)) void this.showHerosPopup(classId, level.show);
    const mutationValue = this.calculateMutation(hid);
    void this.showGeneMutation({ autoPopup: true, mutationValue, hero_id: classId, mutationId: level.id });
  };

  readonly showGeneMutation = async (data: MutationData): Promise<void> => {
    if (this.isPlayHeroUI) this.mutationAction = () => void this.showGeneMutation(data);
    else await m.uiMgr.showAndUpdateUI(MUTATION_VIEW, data);
  };
  readonly hideGeneMutation = (): void => m.uiMgr.hideUI(MUTATION_VIEW);

  /** Shows a hero in a form, if that form has a reveal. `isMutation` makes it a preview. */
  readonly showHerosPopup = async (classId: number, form: number, isMutation = false): Promise<void> => {
    const geneEffectId = getGeneUnlockID(classId, form);
    if (!m.st.table.cfg_geneinjection.row(geneEffectId)?.wear_unlock) return;
    this.isPlayHeroUI = true;
    await showOrGoOn(SHOW_VIEW, this.hideHerosPopup, { geneEffectId, isMutation });
  };

  readonly hideHerosPopup = (): void => {
    const { mutationAction } = this;
    m.uiMgr.hideUI(SHOW_VIEW);
    this.onShowEnded();
    mutationAction?.();
  };

  /** The reveal may also close with the window below it, so drop the waiting mutation view. */
  readonly onShowEnded = (): void => {
    this.isPlayHeroUI = false;
    this.mutationAction = undefined;
  };
}
