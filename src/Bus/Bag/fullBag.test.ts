/*
 * Checks what the player is told, and what stays behind, when the bag or the gene store has no
 * room. Each test starts with a bag filled to its limit on the server, then acts through the
 * client's models. Gains that need a new slot must stay in the box, the wish storage or the
 * mailbox, while those that need none still arrive.
 */
import { range } from 'es-toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import { bagOf, storesOf } from '#server/features/bag/stores';
import { openDrops } from '#server/features/drops';
import { giveGenes } from '#server/features/genes/gains';
import { sendMail } from '#server/features/mails';
import { EMAIL_PROTO, EmailAction, GiftsStatus } from '#src/Bus/Email/emailTypes';
import { type Client, openDevelopedClient, pass } from '#src/game/testClient';

const [GOLD, HELMET, MATERIAL, RECRUITS_BOX, GENE_SAMPLE] = [2, 110102, 200102, 200101, 200116];

let client: Client;

// The boxes are added before the free slots are counted, so they are part of the total. With a
// limit of 100 and 40 stacks present, 60 helmets follow, each in a slot of its own.
beforeEach(async () => {
  client = await openDevelopedClient();
  const bag = bagOf(client.player);
  bag.add([[RECRUITS_BOX, 2]]);
  const free = m.st.generalCfg(1)! - bag.all.length;
  bag.addApart(range(free).map(() => [HELMET, 1]));
  await client.idle();
});

test('a box that stays closed says why', async () => {
  const box = m.bag_m.getBagItemByItemId(RECRUITS_BOX);
  m.bag_m.useBagItem(0, { id: box!.id, tab_id: RECRUITS_BOX });
  m.bag_m.useCurGoods();
  await vi.waitFor(() => expect(client.tips()).toEqual(['操作失败：背包已满']));
});

test('taking all wishes takes those that fit', async () => {
  const { wishes } = storesOf(client.player);
  // The helmet needs a free slot and stays, while both stacks of material fit. That gives 200 more
  // in the bag and one wish left on client and server alike.
  wishes.addApart([
    [HELMET, 1],
    [MATERIAL, 100],
    [MATERIAL, 100],
  ]);
  await client.idle();
  const before = m.bag_m.getBagNumByItemId(MATERIAL);
  expect(await m.pray_m.sendPrayStorageAll()).toBe(true);
  expect(m.bag_m.getBagNumByItemId(MATERIAL)).toBe(before + 200);
  expect([m.bag_m.getAllPrayStorageGoodsId().length, wishes.all.length]).toEqual([1, 1]);
  expect(client.tips()).toEqual(['背包已满，放不下的物品还在仓库里']);
  // With just the helmet left, another attempt moves nothing and reports false.
  expect(await m.pray_m.sendPrayStorageAll(), 'nothing else fits').toBe(false);
});

test('taking all mails tells that some have stayed', async () => {
  // The helmet's mail has to stay and the gold's can be taken, so the action succeeds and still
  // shows the tip.
  sendMail(client.player, { items: [[HELMET, 1]] });
  sendMail(client.player, { items: [[GOLD, 1]] });
  expect(await m.email_m.oneKeyOperat(EmailAction.AcquireAll)).toBe(true);
  expect(client.tips()).toEqual(['背包已满，放不下的物品在邮箱里']);
});

test('a mail that partly fits has the open mailbox fetch its list once', async () => {
  await m.email_m.showEmailView();
  sendMail(client.player, { items: [[HELMET, 1]] });
  sendMail(client.player, { items: [[GOLD, 1]] });
  await client.idle();
  // Counts the list requests sent so far. The difference shows that handling two mails leads to a
  // single new fetch.
  const lists = () => client.line.bodies(EMAIL_PROTO.REQ_EMAIL_COUNT).length;
  const before = lists();
  await m.email_m.oneKeyOperat(EmailAction.AcquireAll);
  await client.idle();
  expect(lists() - before).toBe(1);
  expect(m.email_m.model.mails.map(({ type }) => type)).toContain(GiftsStatus.Exist);
});

test('the tip names the bag that is full, and comes again after the popup that has covered it', async () => {
  const { player } = client;
  const [gene] = m.st.table.cfg_gene!.rows.keys();
  // Fills the gene store to its limit: with room for 200 and 20 present, 180 copies are given.
  giveGenes(player, [[Number(gene), 1, 1, m.st.generalCfg(3)! - m.gene_m.gene_bag_num()]]);
  const { genes } = openDrops(player, [m.st.GetItemData(GENE_SAMPLE)!.dropid!], '开箱所得', '基因随信寄上。');
  await client.idle();
  const tip = '基因库已满，放不下的物品在邮箱里';
  expect(client.tips()).toEqual([tip]);
  // Reading the tips above has used them up, so the tip expected at the end must have been shown
  // again after this popup closed.
  await m.common_popUp_m.showGainGoodsV2(
    [],
    genes.map(([base_id]) => ({ base_id, star_rank: 0, strg_rank: 1, limit_id: 0 })),
  );
  pass(3000);
  m.uiMgr.hideUI('PrayGetAwardTip');
  expect(client.tips()).toEqual([tip]);
});
