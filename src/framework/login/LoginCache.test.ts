/*
 * Checks how `LoginCache` builds its groups and keeps its recent and selected servers in step with
 * newly loaded pages. It also covers the conversion of raw server data and the errors for account
 * names.
 */
import { expect, test } from 'vitest';
import { faultOfName } from './accounts';
import { LoginCache, RECENT } from './LoginCache';
import { readServers } from './ServerRecord';

/**
 * Sorting defaults to the id, so a sorted page lists the highest id first.
 */
const server = (id: number, status = 1, sorting = id) => ({ id, name: `${id}区`, status, sorting, host: 'h', port: 1 });
const servers = readServers([server(3), server(9), server(5)]);
const namesOf = ({ groupList }: LoginCache) => groupList.map(({ name }) => name);

// With 45 servers and 20 per page, the count rounds up to three pages, and the last label still
// runs to 60. A limit of 0 gives no pages.
test.each([
  ['a played account', { total: 45, limit: 20, hasHist: true }, ['最近登录', '1-20服', '21-40服', '41-60服']],
  ['a new account', { total: 20, limit: 20, hasHist: false }, ['1-20服']],
  ['no page size', { total: 45, limit: 0, hasHist: false }, []],
])('the server list has the right groups and selects the first server: %s', (_, counts, names) => {
  const cache = new LoginCache();
  cache.updateHistServerList({ servers, ...counts });
  expect(namesOf(cache)).toEqual(names);
  // The history keeps the order in which it arrived, so server 3 is selected although 9 sorts
  // higher.
  expect(cache.selected?.id).toBe(3);
});

test('a server page is sorted, and replaces the recent servers of a new account', () => {
  const cache = new LoginCache();
  // An empty history leaves no server selected, which counts as closed.
  cache.updateHistServerList({ servers: [], total: 3, limit: 20, hasHist: false });
  expect(cache.isSevOpen).toBe(false);
  cache.updateServerList(1, servers);
  expect(cache.getServerList(1)?.map(({ id }) => id)).toEqual([9, 5, 3]);
  expect(cache.selected?.id).toBe(9);
  // The substitute group is appended after the numbered pages, and its label counts the three
  // servers of the loaded page.
  expect(cache.groupList.at(-1)).toEqual({ page: RECENT, name: '1-3服' });
});

test('a server page updates the states of the recent servers and the selected one', () => {
  const cache = new LoginCache();
  cache.updateHistServerList({ servers, total: 3, limit: 20, hasHist: true });
  // Server 5 is missing from this page and so keeps its status of 1. The recent list also keeps
  // its own order.
  cache.updateServerList(1, readServers([server(9, 0), server(3, 0)]));
  expect(cache.serverListHist.map(({ id, status }) => [id, status])).toEqual([
    [3, 0],
    [9, 0],
    [5, 1],
  ]);
  expect(cache.isSevOpen).toBe(false);
});

test('readServers converts numbers that arrive as texts, and returns an empty list without data', () => {
  // Ids become numbers, while the port goes the other way and becomes a text.
  expect(readServers([{ id: '7', server_id: '8', port: 9001 }])[0]).toMatchObject({
    id: 7,
    server_id: 8,
    port: '9001',
  });
  expect(readServers(undefined)).toEqual([]);
});

// "ab_ cd" has both a blank and a special character; the blank is reported.
test.each([
  ['ab', '账号长度小于3'],
  ['a'.repeat(21), '账号长度大于20'],
  ['ab cd', '账号包含空格'],
  ['ab_ cd', '账号包含空格'],
  ['ab_cd', '账号包含特殊字符'],
  ['ab，cd', '账号包含特殊字符'],
  ['测试账号', undefined],
  ['Player7', undefined],
])('the account name "%s" gives the error %s', (name, fault) => {
  expect(faultOfName(name)).toBe(fault);
});
