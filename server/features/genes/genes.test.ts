/*
 * Drives the gene requests of one hero through a test server: absorbing, strengthening, fusing,
 * affinity, storage and decomposing. The tests work with the four genes that a new player starts
 * with, and geneRows supplies the config that the expected numbers rest on. Most steps build on
 * the state that earlier steps of the same test left behind, so their order matters. The last two
 * tests cover automatic decomposing, through deliveries, mails and the shop.
 */
import { pick } from 'es-toolkit';
import { expect, test } from 'vitest';
import { amountOf } from '#server/features/assets';
import { bagOf, Delivery } from '#server/features/bag/index';
import { sendMail } from '#server/features/mails';
import { startTestServer } from '#server/testServer';
import { BagMsg, GeneMsg, HeroMsg, MailMsg, type Pt_GeneMsg, ShopMsg, StageMsg } from '#src/proto';
import { geneRows } from './testRows';

/**
 * Enters a fresh player and names his starting genes. Leopard and spare are of the same kind,
 * 41002, and differ in stars; rock is the one that the hero's class can't absorb.
 */
async function enterWithGenes() {
  const { enter } = await startTestServer(geneRows);
  const client = await enter('ann');
  const { hid } = (await client.pushed(GeneMsg.ListenRoleGeneProto)).hero_gene_list[0]!;
  const { bag_msg } = await client.pushed(GeneMsg.ListenGeneBagInitProto);
  // Kind and star together identify a starting gene, because no two of them share both.
  const find = (kind: number, star: number): Pt_GeneMsg =>
    bag_msg.find(({ base_id, star_rank }) => base_id === kind && star_rank === star)!;
  // Asks the server anew each time, so a change shows up only if the hero's attributes were really
  // updated.
  const hp = async () => {
    const { att_list } = await client.ask(HeroMsg.RoleDetailsProto, { hid });
    return att_list.find(({ att_id }) => att_id === 11003)!.att_value;
  };
  const wear = (gene: Pt_GeneMsg, pos_id = 1) =>
    client.try(GeneMsg.GeneWearProto, { hero_id: hid, gene_id: gene.id, pos_id });
  return {
    client,
    hid,
    leopard: find(41002, 1),
    spare: find(41002, 0),
    scorpion: find(41003, 0),
    rock: find(41004, 0),
    hp,
    wear,
  };
}

test('gene levels, gene stars and slot affinity make a hero stronger', async () => {
  const { client, hid, leopard, spare, scorpion, hp, wear } = await enterWithGenes();
  const before = await hp();
  const slot = { hero_id: hid, gene_id: leopard.id, pos_id: 1 };
  expect(await wear(leopard)).toBe(1);
  expect(await hp()).toBe(before + 100);

  // Flag 2 asks for up to ten levels, but the hero's own level allows just one, as the refusal of
  // the next single level shows.
  expect(await client.ask(GeneMsg.GeneStrengProto, { ...slot, flag: 2 })).toMatchObject({ gene_msg: { strg_rank: 2 } });
  expect(await client.try(GeneMsg.GeneStrengProto, { ...slot, flag: 1 }), 'the hero is too young').toBe(23);
  expect(await hp()).toBe(before + 200);

  // The spare already covers the part of the price that must be of the same kind, so what is
  // missing here is the chosen gene of another kind.
  expect(await client.try(GeneMsg.GeneFuseProto, { ...slot, cost_gene_list: [] })).toBe(22);
  expect(await client.try(GeneMsg.GeneFuseProto, { ...slot, cost_gene_list: [spare.id] }), 'of the same kind').toBe(6);
  const fused = await client.ask(GeneMsg.GeneFuseProto, { ...slot, cost_gene_list: [scorpion.id] });
  expect(fused).toMatchObject({ gene_msg: { star_rank: 2, strg_rank: 2 } });
  const { gene_msg } = await client.pushed(GeneMsg.ListenGeneBagOneItemProto);
  // Number 0 tells the client that a gene is gone. The spare was used up although the request
  // never named it.
  expect(gene_msg.map(({ id, num }) => [id, num])).toEqual([spare, scorpion].map(({ id }) => [id, 0]));
  // Fusing added 1000 and left the 200 from the gene's level as it was.
  expect(await hp()).toBe(before + 1200);

  const fed = await client.ask(GeneMsg.GeneAffineProto, { id: hid, pos_id: 1, item_id: 200104 });
  // The level's need has been subtracted, and 15 is the rest that counts towards the next level.
  expect(fed).toMatchObject({ gene_aff_lv: 1, gene_aff_exp: 15 });
  // The 200 from the gene's level become 300, the 1000 from fusing are not increased, and the
  // affinity level itself gives 7: 300 + 1000 + 7 = 1307.
  expect(await hp(), 'half as much more for the level, and its own').toBe(before + 1307);
  const [fighter] = (await client.ask(StageMsg.getWarHeroAtt, { id: 1 })).war_heros;
  expect(fighter!.p_skill_items.map(({ cfg_skill_id }) => cfg_skill_id)).toEqual([900]);
});

test('a hero cannot wear the same gene twice or one of another class, and a replaced gene returns to the bag', async () => {
  const { client, hid, leopard, spare, scorpion, rock, wear } = await enterWithGenes();
  expect(await wear(spare, 2), 'a slot that is closed').toBe(40);
  expect(await wear(rock)).toBe(63);
  expect(await wear(spare)).toBe(1);
  expect(await client.ask(GeneMsg.GeneUnlockPosProto, { id: hid })).toMatchObject({ talent_lv: 2, pos_id: [2] });
  expect(await client.try(GeneMsg.GeneUnlockPosProto, { id: hid })).toBe(27);
  // The spare in slot 1 is of the same kind, so slot 2 can't take the leopard.
  expect(await wear(leopard, 2)).toBe(62);
  // Here the spare is the gene being replaced, so it doesn't count as a duplicate.
  expect(await wear(leopard), 'in place of its own kind').toBe(1);
  expect((await client.pushed(GeneMsg.ListenGeneBagOneItemProto)).gene_msg).toMatchObject([
    { id: leopard.id, num: 0 },
    { id: spare.id, num: 1 },
  ]);
  expect(await wear(scorpion, 2)).toBe(1);
});

test('genes can be moved to the storage and back, and only low-star genes in the bag can be decomposed', async () => {
  const { client, leopard, spare, scorpion } = await enterWithGenes();
  expect(await client.try(GeneMsg.GenePushInStorageProto, { id: spare.id })).toBe(1);
  expect(await client.try(GeneMsg.GeneResolveProto, { gene_id_list: [spare.id] }), 'not in the bag').toBe(26);
  expect(await client.try(GeneMsg.GeneResolveProto, { gene_id_list: [] }), 'none chosen').toBe(69);
  // A repeated id does no harm: the spare is back in the bag once, and is decomposed below.
  expect(await client.try(GeneMsg.GenePullOutStorageProto, { id: [spare.id, spare.id] })).toBe(1);
  // One gene with too many stars refuses the whole request, so the scorpion is still there for the
  // next one.
  expect(
    await client.try(GeneMsg.GeneResolveProto, { gene_id_list: [scorpion.id, leopard.id] }),
    'too many stars',
  ).toBe(6);
  const { item_list } = await client.ask(GeneMsg.GeneResolveProto, { gene_id_list: [scorpion.id, spare.id, spare.id] });
  // The spare yields 2 and the scorpion 3; naming the spare twice doesn't count it twice.
  expect(item_list).toEqual([{ id: 200102, num: 5 }]);
  expect((await client.pushed(BagMsg.ListenBagStorageProto)).goods_msg).toMatchObject([{ base_id: 200102, num: 25 }]);
});

test('a gift gives nothing when the materials of its automatically decomposed gene do not fit in the bag', async () => {
  const { enter, game } = await startTestServer(geneRows);
  const client = await enter('ann');
  const player = [...game.worlds.values()].flatMap(({ players }) => players)[0]!;
  await client.ask(GeneMsg.GeneSetAutoResolveProto, { if_atuo_resolve: 1 });
  const bag = bagOf(player);
  // Removing the whole stack first matters: otherwise the materials could join it and would need
  // no free place. The loop then fills the bag up to 10 entries.
  bag.takeKinds([[200102, bag.count(200102)]]);
  while (bag.all.length < 10) bag.add([[7003, 1]]);
  const gift = { items: [[2, 100]], genes: [[41002, 0, 1, 1]] } as const;
  const gold = amountOf(player, 2);
  expect(() => new Delivery(player, gift).give()).toThrow('25');
  // The gold would have fitted, but a delivery is given as a whole or not at all.
  expect(amountOf(player, 2)).toBe(gold);
  // Frees the one place that the stack of materials needs.
  bag.takeKinds([[7003, 1]]);
  expect(new Delivery(player, gift).give(), 'what the player is shown').toEqual({
    items: [
      [2, 100],
      [200102, 2],
    ],
    genes: [],
  });
  expect([amountOf(player, 2), bag.count(200102)]).toEqual([gold + 100, 2]);
  sendMail(player, { genes: gift.genes });
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  const mail = { mail_id: mail_list.at(-1)!.id };
  const shown = async () => pick(await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, mail), ['goods', 'gene']);
  const before = await shown();
  expect(before).toMatchObject({ goods: [{ base_id: 200102, num: 2 }], gene: [] });
  await client.ask(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, mail);
  // The claimed mail must go on showing the materials that the player got, not the gene that was
  // sent.
  expect(await shown(), 'a claimed mail').toEqual(before);
  // A gene above the first level is kept, even though its kind is known.
  const strengthened = { items: [], genes: [[41002, 0, 5, 1]] } as const;
  expect(new Delivery(player, strengthened).give(), 'it stays').toEqual(strengthened);
});

test('a bought gene is kept even if known kinds are decomposed by themselves', async () => {
  const offer = { id: 20001, type: 2, discount: [[2, 100]], gene_commodity: [[41002, 1]] } as const;
  const { enter } = await startTestServer({ ...geneRows, cfg_marketItemgene: [offer] });
  const client = await enter('ann');
  await client.ask(GeneMsg.GeneSetAutoResolveProto, { if_atuo_resolve: 1 });
  await client.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id: offer.id, value: 1 });
  const { gene_msg } = await client.pushed(GeneMsg.ListenGeneBagOneItemProto);
  // The player already has genes of this kind, so a delivery like the gift above would have turned
  // it into materials.
  expect(gene_msg).toMatchObject([{ base_id: 41002, star_rank: 0, num: 1 }]);
});
