/*
 * Tests which rows the gene book gets and how their entries are sorted, using a few invented kinds
 * and server replies. Both tests share `kinds`: 1 to 5 are general, 5 is hidden, 6 belongs to
 * class 8 and 7 to class 2.
 */
import { expect, test } from 'vitest';
import { BookType, bookRows, inBookOrder, kindsByClass } from './bookRows';

const kind = (id: number, role_limit?: number, instanceplot?: number, show_gene = 1) =>
  ({ id, name: '', icon: '', role_limit, instanceplot, show_gene }) as Tables['cfg_gene'];

const kinds = kindsByClass([
  kind(1, undefined, 30),
  kind(2, undefined, 20),
  kind(3),
  kind(4, undefined, 10),
  kind(5, undefined, 5, 0),
  kind(6, 8),
  kind(7, 2, 10),
]);
const page = (hero_id: number, ...yes_genes: number[]) => ({ hero_id, yes_genes });

test("the player's classes keep the order of the server, then come the general genes: known, ready, locked", () => {
  // Class 9 has a page but no kinds, so it yields no row. Class 0 is sent first and still has to
  // come last.
  const reply = { customs_id: 20, gene_list: [page(0, 1), page(8), page(2), page(9)] };
  const rows = bookRows(BookType.own, kinds, reply, []);
  expect(rows.map(({ classId }) => classId)).toEqual([8, 2, 0]);
  const general = inBookOrder(rows[2]!.entries);
  expect(general.map(({ kind: { id }, unlock_yet, can_unlock }) => [id, unlock_yet, can_unlock])).toEqual([
    [3, true, false],
    [1, true, false],
    [4, false, true],
    // The player must have cleared the stage itself.
    [2, false, false],
  ]);
});

test('other classes are sorted by id, and a class that the server leaves out is locked', () => {
  // Stage 99 is well past the 10 that kind 7 requires, so only the missing page keeps it locked.
  const reply = { customs_id: 99, gene_list: [] };
  expect(bookRows(BookType.others, kinds, reply, [0, 8])).toMatchObject([
    { classId: 2, entries: [{ unlock_yet: false, can_unlock: false }] },
  ]);
  expect(bookRows(BookType.others, kinds, reply, [0, 2, 8])).toEqual([]);
});
