/*
 * Sends the refine request for one mecha and hands the reply to m.mecha before the success toast;
 * without a reply neither happens.
 */
import { askFor } from '#src/framework/network/replies';
import { EquipMsg, type Id } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';

/** Asks the server to refine mechas. */
export class MechaModel {
  readonly requestRefine = async (mechaId: Id): Promise<void> => {
    const reply = await askFor(EquipMsg.CS_MECHA_REFINE, { id: mechaId });
    if (!reply) return;
    m.mecha.onRefined(mechaId, reply);
    Toast.Show('精炼成功！');
  };
}
