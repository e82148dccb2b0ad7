/*
 * Checks the message classes against fixed bytes and against their own output. A table compares
 * encoding and decoding with known hex strings, and a generated sample then sends every class of
 * the schema through a round trip. The remaining tests cover what a caller relies on: defaults,
 * tolerant reading, refusal of malformed input, logging of bigints and the bodies that the server
 * side fills in.
 */
import { expect, test } from 'vitest';
import { type Draft, defaultBody, encodeReply, type Messages, replyClass, requestClass, skarnvel_pt } from './index';
import { messageType } from './package';

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');
const bytes = (text: string) => Uint8Array.from(Buffer.from(text.replaceAll(' ', ''), 'hex'));

/** Builds a test case from a class name, a body and the bytes that protoc encodes it to. */
function wire<Name extends keyof Messages>(name: Name, body: Draft<Messages[Name]>, hexBytes: string) {
  return [name, body, hexBytes] as const;
}

/**
 * Covers numbers of awkward size: 2 ** 32 needs more than 32 bits, and the negative `hurt` and
 * `tar_id` take ten bytes each.
 */
const blow = {
  skill_id: 1,
  self_id: 1,
  hurt: -300,
  self_nhp: 2 ** 32,
  self_np: 0,
  tar_id: -1,
  tar_nhp: 0,
  tar_np: 0,
  hurt_type: 3,
};
const command = { s: 1, t: [2, 3], k: 0, p: [], r: 9, x: 0.5, f: true, fight_log: { skill_logs: [blow] } };

// Each field starts with a tag, the field number times 8 plus the wire type, so 08 is field 1 as a
// varint. A varint holds seven bits a byte, lowest first: 300 becomes ac 02. Fields that are given
// are written even if they are 0 or false, an empty list writes nothing, and lists of numbers
// repeat the tag for each entry.
test.each([
  wire('Pt_BaseGoods', { base_id: 0, num: 0 }, '08001000'),
  wire('Pt_HeroImage', { wing_id: 0 }, '0800'),
  wire('Cs_10400001', {}, ''),
  wire('Cs_10400009', { auto_decompose: false, rare: 2 }, '08001002'),
  wire('Cs_10000002', { drop_id: [1, 2, 300] }, '0801080208ac02'),
  wire('Cs_10000002', { drop_id: [] }, ''),
  wire('Pt_SkillItem', { cfg_skill_id: 1, lvl: 1, extra_hurt: -5 }, '0801100118fbffffffffffffffff01'),
  wire('Pt_AttList', { att_id: 1, att_value: -2 }, '080110feffffffffffffffff01'),
  wire('stateData', { stall_id: 1, reward_state: 3, role_num: -1 }, '080110031801'),
  wire('Sc_10470003', { res: { result: 1 }, rank: 2500 }, '0a0208011500401c45'),
  wire('Pt_material_info', { material_id: 1, success_rate: 50 }, '08011832'),
  wire('Sc_10350020', { new_cap_name: '队长😀' }, '120ae9989fe995bff09f9880'),
  wire('Pt_fighter_data', { hid: 1, class_id: 2, hlv: 3, hero_image: {} }, '0801100218033a00'),
  wire('Cs_10500002', { top_prize: { layer: 1 } }, '0a020801'),
  wire('Cs_10030004', { id: 2 ** 53 - 1 }, '08ffffffffffffff0f'),
  wire('Cs_10030004', { id: 2n ** 53n }, '088080808080808010'),
  wire('Cs_10030004', { id: 2n ** 64n - 1n }, '08ffffffffffffffffff01'),
  wire('Pt_BossBaseInfo', { boss_id: 1, now_hp: 2 ** 60, init_hp: 1 }, '0801108080808080808080101801'),
  wire('Pt_BossBaseInfo', { boss_id: 1, now_hp: 2 ** 63, init_hp: 1 }, '080110808080808080808080011801'),
  wire(
    'Sc_10040002',
    {
      res: { result: 1, param: ['a', ''] },
      customs_id: 0,
      war_command: { war_res: 1, bs: [{ r: 7, pcs: [command], ds: [2] }] },
    },
    '0a070801120161120010001a4708011a4308071a3d08011002100318002809350000003f4001522a0a28080110' +
      '0118d4fdffffffffffffff01208080808010280030ffffffffffffffffff013800400048032002',
  ),
])('%s %o has the bytes of the other implementation', (name, body, wire) => {
  const type = messageType(name);
  expect(type.verify(body)).toBeNull();
  expect(hex(type.encode(body).finish())).toBe(wire);
  // Types must match as well: the id 2^53 - 1 comes back as a number and 2^53 as a bigint, while
  // `now_hp` stays a number even at 2^63.
  expect(type.decode(bytes(wire))).toMatchObject(body);
});

test('every message can be encoded and decoded', () => {
  for (const name of Object.keys(skarnvel_pt)) {
    const type = messageType(name);
    const body = type.create(sample(name));
    // The name is the failure message, since the loop covers all classes in one test.
    expect(type.verify(body), name).toBeNull();
    expect(type.decode(type.encode(body).finish()), name).toEqual(body);
  }
});

/** Returns a body with a value in every field. */
function sample(name: string): Record<string, unknown> {
  // 1.5 has an exact 32-bit form, so it survives the round trip unchanged. A value like 0.1 would
  // not.
  const values: Record<string, unknown> = { string: '字', bool: true, float: 1.5 };
  return Object.fromEntries(
    messageType(name).fieldsArray.map(({ name: key, type, id, repeated, resolvedType }) => {
      // Other numbers use the field's id, so that mixed-up fields show. The recursion ends only
      // because no message contains itself, directly or through others.
      const value = resolvedType ? messageType(type).create(sample(type)) : (values[type] ?? id);
      return [key, repeated ? [value, value] : value];
    }),
  );
}

test('absent fields read as their defaults', () => {
  // The bytes hold only field 1, a record of two bytes with `result` 1. An absent list reads as
  // [], a number as 0 and a record as null.
  const reply = replyClass(10010001).decode(bytes('0a020801'));
  expect([reply.res.param, reply.open_time, reply.role_info]).toEqual([[], 0, null]);
  const created = new skarnvel_pt.Pt_groupPVP_data();
  expect([created.rank, created.rank_reward_get]).toEqual([0, []]);
});

test('fields in any order, packed lists and unknown fields are read', () => {
  // Field 2 (tag 10) comes before field 1 (tag 08).
  expect(requestClass(10030003).decode(bytes('1002 0801'))).toMatchObject({ id: 1, num: 2 });
  // Here 0a 04 announces a packed list of four bytes: 1, 2 and 300. Then 7a 01 61 is a text in
  // field 15, which the class lacks and must skip.
  expect(requestClass(10000002).decode(bytes('0a04 01 02 ac02 7a0161'))).toMatchObject({
    drop_id: [1, 2, 300],
  });
});

// The reply's field 1 is a record. In the cut cases the announced length, 5 or 3, exceeds the
// bytes that follow, and the last one also ends in ff, which demands another byte.
test.each([
  ['a missing required field', ''],
  ['a required field of another type', '0801'],
  ['a cut record', '0a0508'],
  ['a cut number', '0a0308ff'],
])('%s is refused', (_, wire) => {
  expect(() => replyClass(10030003).decode(bytes(wire))).toThrow();
});

// Each body has a single fault, so the message must name exactly that field.
test.each([
  [{ id: 1 }, 'num'],
  [{ id: 1, num: 1.5 }, 'num'],
  [{ id: '1', num: 1 }, 'id'],
  [{ id: Number.NaN, num: 1 }, 'id'],
])('verify names the fault of %o', (body, field) => {
  expect(requestClass(10030003).verify(body)).toContain(field);
});

test('decoded records are instances of their class', () => {
  const type = skarnvel_pt.pt_talentData;
  const talents = type.decode(
    type.encode({ hero_id: 1, talent_point: 0, talent_tree_info: [{ talent_id: 1, talent_lv: 1 }] }),
  );
  expect(talents.talent_tree_info[0]).toBeInstanceOf(skarnvel_pt.pt_talent_tree);
  // Rules out that all classes share one constructor, which would satisfy the check above as well.
  expect(talents).not.toBeInstanceOf(skarnvel_pt.pt_talent_tree);
});

test('a message with ids beyond 2^53 can be logged', () => {
  const request = requestClass(10100010).create({ gene_id_list: [1, 2n ** 60n] });
  // `JSON.stringify` throws on a bigint, so the class's `toJSON` turns it into a string. Ordinary
  // numbers stay numbers.
  expect(JSON.stringify(request)).toBe('{"gene_id_list":[1,"1152921504606846976"]}');
});

test('the server gives only the fields that matter', () => {
  // The omitted `res` is created with `result` 1, the default for success in replies.
  expect(hex(encodeReply(10030003, {}))).toBe('0a020801');
  const push = replyClass(10030002).decode(encodeReply(10030002, { goods_msg: [{ id: 7n, base_id: 101 }] }));
  // The id given as 7n is read back as the number 7, because it is below 2^53.
  expect(push).toMatchObject({ location: 0, goods_msg: [{ id: 7, base_id: 101, num: 0, score: 0 }] });
  expect(defaultBody('Pt_HeroBaseInfo', { hero_name: '甲' })).toMatchObject({ hero_name: '甲', hero_image: {} });
  // A given `result` takes precedence over the default of 1.
  expect(defaultBody('Sc_10030007', { res: { result: 8 } })).toMatchObject({ res: { result: 8 }, base_goods_list: [] });
});
