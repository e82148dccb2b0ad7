/*
 * Draws one fighter's place in the order, with position badge, portrait, level and name. The
 * img_own highlight covers the plain background at the same size, so code toggles it to mark a
 * place. Later images lie over earlier ones, which keeps the level badge above the portrait's
 * lower edge.
 */
import { frame } from '#content/kit/frames';
import { heavy, middle, size } from '#content/kit/type';
import { level } from './parts';

/**
 * Matches the slot size in GroupPVPTeamSeq. The fixed x values are centred for 192, for example 24
 * + 144 + 24, and must change with it.
 */
const width = 192;

/** One place in the fighting order. */
export default (
  <scene width={width} height={280}>
    <image {...frame('row')} width={width} height={280} />
    <image var="img_own" {...frame('row_on')} width={width} height={280} />
    <image var="img_rd" skin="uiRes/groupPVP/tab_roleIndex_0.png" x={60} y={16} />
    <label var="txt_rd" x={60} y={16} width={72} height={40} {...level} fontSize={size.normal} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={24} y={66} width={144} height={144} />
    <image var="img_skin" x={35} y={77} width={122} height={122} mouseEnabled />
    <image {...frame('amount')} x={61} y={192} width={70} height={30} />
    <label var="txt_lv" x={61} y={192} width={70} height={30} {...level} />
    <label
      var="txt_name"
      x={8}
      y={228}
      width={width - 16}
      height={40}
      {...middle}
      overflow="shrink"
      fontSize={size.normal}
      {...heavy}
    />
  </scene>
);
