/*
 * Drives the login screen from the account name to the call that connects to a server, with
 * storage, keyboard and network replaced by fakes. The setup before each test builds new managers,
 * opens the view and runs some frames, so that a test begins with the sign-in panel unfolded. A
 * test then clicks nodes or presses Enter, answers pending requests by route and checks the UI,
 * the tips and the stored values. The helpers read the shared `view`, so a test that destroys the
 * view must assign the new one before it uses them again.
 */
import { readFileSync } from 'node:fs';
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, NodeEvent, NodePointerEvent, type SceneFile } from '#engine';
import { frame, openUi } from '#src/ui/testUi';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { EnvMgr } from '../env/EnvMgr';
import { NetModule } from '../network/NetModule';
import { TestRequest, useTestRequests } from '../network/testHttp';
import { QvPlatformAdapter } from '../platform/QvPlatformAdapter';
import { setManagers } from '../testManagers';
import { LoginModule } from './LoginModule';
import { LoginUIView } from './LoginUIView';
import { NoticeUIView } from './NoticeUIView';
import { ServerListUIView } from './ServerListUIView';

const scene = (name: string): SceneFile => JSON.parse(readFileSync(`public/Scenes/login/${name}.scene`, 'utf8'));
const scenes = Object.fromEntries(
  ['LoginView', 'ServerList', 'Notice'].map((name) => [`Scenes/login/${name}`, scene(name)]),
);
/**
 * Routes by which the tests pick out a pending request to answer.
 */
const history = 'index/Server/getServerHistory';
const page = 'Index/Server/ServerList';
const notice = 'Index/index/announcement';
/**
 * The port is a number here, while readServers turns it into text, so a selected server 1 has the
 * port '1'. Sorting equals the id, which puts server 2 above server 1 in a list.
 */
const server = (id: number, status: number) => ({ id, name: `${id}区`, status, sorting: id, host: 'h', port: 1 });
/**
 * Status 1 is open and has the green lamp, frame 2. Status 0 has no entry among the lamps, so
 * server 2 gets the gray frame 3 and cannot be entered.
 */
const value = [server(1, 1), server(2, 0)];

const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp');
const connectServer = vi.fn();
let stored: Map<string, string>;
let keys: EventTarget;
let view: LoginUIView;

const click = (node: DisplayNode) => node.event(NodeEvent.CLICK, new NodePointerEvent(NodeEvent.CLICK, node, 0, 0));
/**
 * The event goes to the `keys` target, which collects the listeners added through the stubbed
 * global addEventListener.
 */
const pressEnter = () => keys.dispatchEvent(Object.assign(new Event('keydown'), { key: 'Enter' }));
/**
 * Three steps of 200 outlast both the one-frame delay of the first unfold and the 100 ms tween of
 * fold and unfold.
 */
const frames = () => {
  for (let i = 0; i < 3; i++) frame(200);
};
const tips = () => showTip.mock.calls.map(([text]) => text);

/**
 * A valid name leaves two requests pending, one for the notice and one for the server history. No
 * frames pass in here, so the sign-in panel is still folding when the name is confirmed.
 */
function typeAccount(name: string): void {
  click(view.ui.btn_openLogin);
  view.ui.nameInput.text = name;
  click(view.ui.btn_login);
}

beforeEach(async () => {
  useTestRequests();
  openUi(scenes);
  stored = new Map();
  keys = new EventTarget();
  vi.stubGlobal('addEventListener', keys.addEventListener.bind(keys));
  // The closures read `stored` at call time, so a test can fill the map before it opens a view
  // again. An absent key gives null, as in a browser.
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
  });
  // The spy and the mock outlive a single test, so calls left from the previous one would spoil
  // the counts.
  showTip.mockReset();
  connectServer.mockReset();
  // The environment must exist first, because the HTTP client reads its base url from `m.env` on
  // construction.
  m.env = new EnvMgr();
  m.netMgr = new NetModule();
  m.netMgr.afterStart();
  m.platform = new QvPlatformAdapter();
  m.login = new LoginModule();
  // loadSdk passes its callback straight to the platform's startup, so no script is loaded.
  setManagers({
    preLoad: { hideLoading: () => {}, loadSdk: (done: () => void) => m.platform.startup(done) },
    gameLoad: { connectServer },
  });
  m.login.showLogin();
  view = (await m.uiMgr.showUI(LoginUIView))!;
  frames();
});

test('a typed account shows its server and the notice, and can enter the game', () => {
  expect(view.ui.view_selectAccount.visible).toBe(true);
  typeAccount('Player7 ');
  // The trailing space has to be dropped before the name is checked, since a name with whitespace
  // is refused.
  expect(JSON.parse(TestRequest.to(history).body)).toMatchObject({ account_id: 'Player7' });
  // Without a server the view shows its placeholder text and keeps the button disabled.
  expect([view.ui.svrName.text, view.ui.btn_enter.enabled]).toEqual(['选择服务器', false]);
  TestRequest.to(history).respond({ status: { code: 10200 }, data: { value, total: 2, limit: 20, hasHist: true } });
  expect([view.ui.svrName.text, view.ui.clip_state.index, view.ui.btn_enter.enabled]).toEqual(['1区', 2, true]);
  TestRequest.to(notice).respond({ id: 7, text: '[b]新[/b]' });
  expect(m.uiMgr.isShowing(NoticeUIView)).toBe(true);
  expect(stored.get('noticeId')).toBe('7');

  click(view.ui.btn_enter);
  expect(connectServer).toHaveBeenCalledOnce();
  expect(m.login).toMatchObject({ enterSevId: 1, account_id: 'Player7', curServer: { port: '1' } });
  expect(view.isShow()).toBe(false);
  // connectServer is a mock and sends nothing, so the last request is the step report that
  // leaveFor makes after connecting.
  expect(JSON.parse(TestRequest.last.body).data.step).toBe('5');
});

test('an invalid account name is refused and keeps its panel open', () => {
  typeAccount('a b');
  expect(tips()).toEqual(['账号包含空格']);
  expect([view.ui.loginPanel.visible, m.platform.data.openId]).toEqual([true, '']);
  click(view.ui.backBtn);
  frames();
  expect([view.ui.loginPanel.visible, view.ui.view_selectAccount.scaleY]).toEqual([false, 1]);
});

test('a reloaded tab proposes its own account, also if another tab plays a second one', async () => {
  const tab = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => tab.get(key) ?? null,
    setItem: (key: string, text: string) => tab.set(key, text),
  });
  typeAccount('First1');
  // Another tab would overwrite the shared entry in this way. The tab's own storage still holds
  // First1, and lastAccountName looks there first.
  stored.set('usrName', 'Second2');
  // Together with the rebuilt view this imitates a reload. With an id still set, signIn would not
  // open the account panel.
  m.platform.data.openId = '';
  m.uiMgr.destroyUI(LoginUIView);
  view = (await m.uiMgr.showUI(LoginUIView))!;
  click(view.ui.btn_openLogin);
  expect(view.ui.nameInput.text).toBe('First1');
});

test('account names are stored once, the newest first, and offered again', async () => {
  stored.set('accountsData', '["Old1,123456","Old2,123456"]');
  typeAccount('New1');
  m.platform.data.openId = '';
  m.uiMgr.destroyUI(LoginUIView);
  view = (await m.uiMgr.showUI(LoginUIView))!;
  click(view.ui.btn_openLogin);
  expect(view.ui.nameInput.text).toBe('New1');
  view.ui.nameInput.event(NodeEvent.FOCUS);
  expect(view.ui.accountListBox.visible).toBe(true);
  // New1 was put in front of the two old names, so index 2 is Old2.
  view.ui.accountList.selectedIndex = 2;
  expect([view.ui.nameInput.text, view.ui.accountListBox.visible]).toEqual(['Old2', false]);
  click(view.ui.btn_login);
  // Signing in as Old2 keeps the order, because rememberAccount moves no entry it already holds
  // and only puts new ones in front.
  expect(JSON.parse(stored.get('accountsData')!)).toEqual(['New1,123456', 'Old1,123456', 'Old2,123456']);
});

test('a broken list of stored names is ignored', async () => {
  stored.set('accountsData', '{"a');
  m.uiMgr.destroyUI(LoginUIView);
  view = (await m.uiMgr.showUI(LoginUIView))!;
  expect(view.ui.accountList.array).toEqual([]);
});

test('another server is chosen from the list; a closed one is refused', async () => {
  typeAccount('Player7');
  // With hasHist false the first group is a page of servers instead of the recent ones, so opening
  // the popup requests page 1.
  TestRequest.to(history).respond({ status: { code: 10200 }, data: { value, total: 2, limit: 20, hasHist: false } });
  click(view.ui.selectedSvrBox);
  const list = (await m.uiMgr.showUI(ServerListUIView))!;
  expect(JSON.parse(TestRequest.to(page).body)).toMatchObject({ page: 1 });
  TestRequest.to(page).respond({ status: { code: 1 }, data: { data: value } });
  expect(list.ui.list_server.array).toMatchObject([{ svrName: '2区', svrState: '维护', clip_state: 3 }, {}]);
  // Setting the index runs the list's selectHandler, which selects the server and closes the
  // popup.
  list.ui.list_server.selectedIndex = 0;
  expect([list.isShow(), view.ui.svrName.text]).toEqual([false, '2区']);
  // The button is enabled, as a server is selected; the refusal comes from the check in enter.
  click(view.ui.btn_enter);
  expect(tips()).toEqual(['服务器未开启']);
  expect(connectServer).not.toHaveBeenCalled();
});

test('after a failed request the server list asks for the servers again', async () => {
  typeAccount('Player7');
  TestRequest.to(history).fail();
  expect(tips()).toEqual(['历史服务器列表返回：网络错误']);
  // The popup finds no groups when it opens and therefore requests the history once more.
  const list = (await m.uiMgr.showUI(ServerListUIView))!;
  TestRequest.to(history).respond({ status: { code: 10200 }, data: { value, total: 2, limit: 20, hasHist: true } });
  expect(list.ui.list_server.array).toHaveLength(2);
  expect(view.ui.svrName.text).toBe('1区');
});

test('the servers are asked for until the API answers, since nobody can enter without them', () => {
  typeAccount('Player7');
  TestRequest.to(history).fail();
  // The next request has to be out within 1000 ms of the first failure, and the one after it
  // within 2000 ms of the second.
  frame(1000);
  TestRequest.to(history).fail();
  frame(2000);
  TestRequest.to(history).respond({ status: { code: 10200 }, data: { value, total: 2, limit: 20, hasHist: true } });
  expect(view.ui.svrName.text).toBe('1区');
});

test('a notice that cannot be fetched opens no empty popup', () => {
  typeAccount('Player7');
  click(view.ui.btn_notice);
  TestRequest.to(notice).fail();
  expect([m.uiMgr.isShowing(NoticeUIView), tips().at(-1)]).toEqual([false, '网络不稳定，加载失败，请重试']);
});

test('a server page that failed to load is requested again when the list is reopened', async () => {
  typeAccount('Player7');
  TestRequest.to(history).respond({ status: { code: 10200 }, data: { value, total: 2, limit: 20, hasHist: false } });
  const list = (await m.uiMgr.showUI(ServerListUIView))!;
  TestRequest.to(page).fail();
  list.close();
  // The groups are known but the rows are empty, which makes afterShow load the chosen group
  // again.
  await m.uiMgr.showUI(ServerListUIView);
  TestRequest.to(page).respond({ status: { code: 1 }, data: { data: value } });
  expect(list.ui.list_server.array).toHaveLength(2);
});

test('the Enter key opens the account panel, logs in and enters the game', () => {
  pressEnter();
  // Enter is taken as a sign-in while the first panel is visible, and fold hides it only when its
  // tween ends.
  frames();
  expect(view.ui.loginPanel.visible).toBe(true);
  view.ui.nameInput.text = 'Player7';
  pressEnter();
  frames();
  expect(m.platform.data.openId).toBe('Player7');
  TestRequest.to(history).respond({ status: { code: 10200 }, data: { value, total: 2, limit: 20, hasHist: true } });
  pressEnter();
  expect(connectServer).toHaveBeenCalledOnce();
});

test('with a channel login the account panel does not open', () => {
  m.env.env.autoRegiest = true;
  click(view.ui.btn_openLogin);
  frames();
  expect([view.ui.loginPanel.visible, view.ui.view_selectAccount.visible]).toEqual([false, true]);
});

// The columns are the case name, the stored notice id, the reply, the expected number of callbacks
// and the id stored afterwards. The id 0 means that there is no notice; it is stored, but calls
// nothing back.
test.each([
  ['the same notice', 7, { id: 7 }, 0, '7'],
  ['no notice', 7, { id: 0 }, 0, '0'],
  ['a new notice', 7, { id: 8 }, 1, '8'],
])('only a new notice is shown by itself: %s', (_, seen, reply, calls, now) => {
  stored.set('noticeId', String(seen));
  const callback = vi.fn();
  m.login.proxy.reqNotice(callback, true);
  TestRequest.to(notice).respond(reply);
  expect(callback).toHaveBeenCalledTimes(calls);
  expect(stored.get('noticeId')).toBe(now);
});

// If the notice comes before Enter, its popup is open and leaveFor has to hide it. If it comes
// after, the callback finds the login view hidden and opens nothing.
test.each(['before', 'after'])('a notice that arrives %s Enter does not stay over the game', (when) => {
  typeAccount('Player7');
  TestRequest.to(history).respond({ status: { code: 10200 }, data: { value, total: 2, limit: 20, hasHist: true } });
  frames();
  if (when === 'after') pressEnter();
  TestRequest.to(notice).respond({ id: 7, text: '新' });
  if (when === 'before') pressEnter();
  expect([connectServer.mock.calls.length, m.uiMgr.isShowing(NoticeUIView)]).toEqual([1, false]);
});

test('a browser that refuses site data can still sign in', () => {
  // Browsers throw such an error on access when site data is blocked, so reading and writing must
  // both survive it.
  const refuse = () => {
    throw new Error('SecurityError');
  };
  vi.stubGlobal('localStorage', { getItem: refuse, setItem: refuse });
  typeAccount('Player7');
  expect(m.platform.data.openId).toBe('Player7');
});
