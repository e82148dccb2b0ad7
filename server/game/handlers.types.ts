/** Checked by the compiler and never run: a reply with a field that the message lacks must not compile. */
import { HeroMsg, StageMsg } from '#src/proto';
import { handle } from './handlers';

// @ts-expect-error: the field is war_command
handle(StageMsg.StartBattleProto, () => ({ res: { result: 1 }, war_comand: {} }));

// @ts-expect-error: the field of the entries is att_value
handle(HeroMsg.RoleEquipProto, () => ({ equip_list: [{ att_list: [{ att_id: 1, att_valeu: 2 }] }] }));
