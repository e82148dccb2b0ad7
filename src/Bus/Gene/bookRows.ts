import { groupBy, partition, sortBy } from 'es-toolkit';
import type { Sc_10650001 } from '#src/proto';

type Kind = Tables['cfg_gene'];

/** A kind of gene in the book. */
export interface BookEntry {
  readonly kind: Kind;
  /** True if it has been added to the book. */
  readonly unlock_yet: boolean;
  /** True if it can be added now. */
  readonly can_unlock: boolean;
}

/** The genes of one class. Class 0 holds the genes for all classes. */
export interface BookRow {
  readonly classId: number;
  readonly entries: readonly BookEntry[];
}

/** `type` of the two halves of the book. */
export const BookType = { others: 0, own: 1 } as const;
export type BookType = (typeof BookType)[keyof typeof BookType];

const FOR_ALL = 0;

/** The kinds that the book lists, by class. */
export const kindsByClass = (kinds: Iterable<Kind>): Readonly<Record<number, readonly Kind[]>> =>
  groupBy(
    [...kinds].filter(({ show_gene }) => show_gene),
    ({ role_limit }) => role_limit || FOR_ALL,
  );

function entryOf(kind: Kind, progress: number, known: readonly number[] | undefined): BookEntry {
  const { id, instanceplot } = kind;
  const isKnown = known?.includes(id) ?? false;
  return {
    kind,
    unlock_yet: !instanceplot || isKnown,
    can_unlock: Boolean(instanceplot && known && !isKnown && progress > instanceplot),
  };
}

/**
 * Returns the rows for the player's classes as sent by the server, or for all others. Genes for all classes come last.
 */
export function bookRows(
  type: BookType,
  kinds: ReturnType<typeof kindsByClass>,
  { customs_id, gene_list }: Pick<Sc_10650001, 'customs_id' | 'gene_list'>,
  ownClasses: readonly number[],
): BookRow[] {
  const sentClasses = gene_list.map(({ hero_id }) => hero_id);
  const classes =
    type === BookType.own
      ? partition(sentClasses, (classId) => classId !== FOR_ALL).flat()
      : Object.keys(kinds)
          .map(Number)
          .filter((classId) => classId !== FOR_ALL && !ownClasses.includes(classId));
  return classes.flatMap((classId) => {
    const known = gene_list.find(({ hero_id }) => hero_id === classId)?.yes_genes;
    const entries = (kinds[classId] ?? []).map((kind) => entryOf(kind, customs_id, known));
    return entries.length > 0 ? { classId, entries } : [];
  });
}

/** Sorts discovered genes first, then those that can be added, each group by required stage. */
export const inBookOrder = (entries: readonly BookEntry[]): BookEntry[] =>
  sortBy(
    [...entries],
    [({ unlock_yet, can_unlock }) => (unlock_yet ? 0 : can_unlock ? 1 : 2), ({ kind }) => kind.instanceplot ?? 0],
  );

export const canUnlockAny = ({ entries }: BookRow): boolean => entries.some(({ can_unlock }) => can_unlock);
