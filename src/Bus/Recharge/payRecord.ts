const RATIO = 10;

/** Builds the payment record that is sent to the channel. */
export function payRecord(orderId: string, product: Tables['cfg_recharge']) {
  const { curServer, plyId, nickName, plyLv } = m.YMain;
  return {
    doid: orderId,
    dpt: product.good_name ?? '',
    dcn: product.unit_name ?? '',
    dsid: String(curServer?.server_id ?? ''),
    dsname: curServer?.name ?? '',
    dext: String(product.id),
    drid: String(plyId),
    drname: nickName,
    drlevel: plyLv,
    /** Price in yuan. */
    dmoney: product.charge_count / 100,
    dradio: RATIO,
  };
}

export type PayRecord = ReturnType<typeof payRecord>;
