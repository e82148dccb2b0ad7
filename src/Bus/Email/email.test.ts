/*
 * Checks the mail texts and attachments as plain functions, then the whole mailbox against the
 * test server. Mails are put directly into the server's state or announced by a push, and the
 * tests follow the effect on the model, the red dot and the tips.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { sendMail } from '#server/features/mails';
import { GameUtil } from '#src/framework/game/GameUtil';
import { type Client, openClient } from '#src/game/testClient';
import { MailMsg } from '#src/proto';
import { attachmentsOf } from './attachments';
import { EmailAction, GiftsStatus, type Mail } from './emailTypes';
import { contentOf, fillMail, senderOf, titleOf } from './mailTexts';

const rows = {
  cfg_mail: [
    { id: 2, fromname: '指挥部', title: '#的战报', content: '#击败了#！\n#' },
    { id: 3, fromname: '客服', title: 'gm#', content: '#' },
  ],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
});

/**
 * By default a mail from a player: `config_id` 0 refers to no template, so its own title, content
 * and sender name are used.
 */
const mail = (more: Partial<Mail>): Mail => ({
  id: 1,
  config_id: 0,
  send_id: 0,
  send_name: '阿博',
  status: 1,
  type: 0,
  title: [],
  send_time: 0,
  ...more,
});

// Texts replace the "#" marks in order. A mark without a text stays as it is, and surplus texts
// are dropped.
test.each([
  ['#甲#乙', ['一', '二'], '一甲二乙'],
  ['#甲#乙', ['一'], '一甲#乙'],
  ['#甲#乙', ['一', '', '三'], '一甲乙三'],
  ['甲', [], '甲'],
  ['甲', ['一', '二'], '甲'],
])('the template "%s" filled with %j reads "%s"', (template, texts, filled) =>
  expect(fillMail(template, texts)).toBe(filled),
);

test("mails from templates name their sender, and markup in players' mails is escaped", () => {
  const report = mail({ config_id: 2, title: ['今日'], content: ['<b>安安</b>', '猎狗', '再接再厉'] });
  expect([titleOf(report), senderOf(report)]).toEqual(['今日的战报', '发送人: 指挥部']);
  // Escaping applies to the inserted text, while the template's own line break becomes a tag.
  expect(contentOf(report)).toBe('&#60;b&#62;安安&#60;/b&#62;击败了猎狗！<br/>再接再厉');
  const letter = mail({ title: ['你好'], content: ['<b>'] });
  expect([titleOf(letter), senderOf(letter), contentOf(letter)]).toEqual(['你好', '发送人: 阿博', '&#60;b&#62;']);
  const notice = mail({ config_id: 3, title: ['甲'], content: ['乙'] });
  // Template 3 keeps its marks although texts are passed, unlike template 2.
  expect([titleOf(notice), contentOf(notice)]).toEqual(['gm#', '#']);
});

test('gold, an item and experience are three attachments', () => {
  const asset = [{ asset_type: 2, asset_num: 1000 }];
  const shown = attachmentsOf(mail({ asset, goods: [{ base_id: 200102, num: 1 }], exp: 500 }));
  expect(shown.map(({ num }) => num)).toEqual(['1000', '1', '500']);
  const openItemsTip = vi.spyOn(GameUtil, 'openItemsTip').mockResolvedValue();
  // Calls the tap action of all three cells; gold and experience have none, so a single call is
  // recorded.
  for (const { open } of shown) open?.();
  expect(openItemsTip.mock.calls, 'only the item has details').toEqual([[200102]]);
});

test('mails can be read, claimed and deleted, and the red dot follows', async () => {
  sendMail(client.player, { title: ['补偿'], content: ['见谅'], items: [[2, 100]] });

  const { email_m } = m;
  await email_m.checkIsHasUnreadEmail();
  // This check uses the fetched list for the red dot without storing it, so the model does not
  // know the mail yet.
  expect([email_m.showNewMailRedDot(), email_m.getEmailById(1)]).toEqual([true, undefined]);

  // Stores the list, which `readEmail` needs in order to have a mail to fill in.
  await email_m.refreshMailViewInfo();
  expect(await email_m.readEmail(1)).toBe(true);
  // The mail is read, but its attachments are unclaimed, so the red dot has to stay until the
  // claim.
  expect(email_m.getEmailById(1)).toMatchObject({ status: 0, type: GiftsStatus.Exist, content: ['见谅'] });
  expect(await email_m.oneKeyOperat(EmailAction.AcquireAll)).toBe(true);
  // The action resolves before the list has been fetched again, hence the wait here and after the
  // deletion.
  await vi.waitFor(() => expect(email_m.showNewMailRedDot()).toBe(false));
  expect(await email_m.singleDel(1)).toBe(true);
  await vi.waitFor(() => expect(email_m.getTotalNum()).toBe(0));
  // The server refuses a second deletion, and a refusal adds no success toast to the two below.
  expect(await email_m.singleDel(1), 'it is gone').toBe(false);
  expect(client.toast.mock.calls).toEqual([['一键获取成功'], ['删除成功！']]);
});

test('a new mail shows the red dot once the mailbox is unlocked, and a push of no mails keeps it', async () => {
  const isOpen = vi.spyOn(m.YMain, 'get_is_open').mockReturnValue(false);

  await client.push(MailMsg.SC_NEW_EMAIL_REMIND, { total_count: 1 });
  // While the mailbox is locked the push is dropped, so the next one has to announce the mail
  // again.
  expect(m.email_m.showNewMailRedDot()).toBe(false);
  isOpen.mockReturnValue(true);
  await client.push(MailMsg.SC_NEW_EMAIL_REMIND, { total_count: 1 });
  await client.push(MailMsg.SC_NEW_EMAIL_REMIND, { total_count: 0 });
  // The push of 0 updates the total but does not clear the dot, as a push can only turn it on.
  // Without a `full_code` no tip appears.
  expect([m.email_m.showNewMailRedDot(), m.email_m.getTotalNum(), client.tips()]).toEqual([true, 0, []]);
  // The code supplies the first half of the tip, the reason; the module appends where the items
  // are.
  await client.push(MailMsg.SC_NEW_EMAIL_REMIND, { total_count: 1, full_code: 25 });
  expect(client.tips()).toEqual(['背包已满，放不下的物品在邮箱里']);
});
