/*
 * Lays out a season page in three bands: facts at the top, a picture with the player's tier in the
 * middle, and the match buttons at the bottom. The picture is tied to both ends and stretches with
 * the page, while the tier's box has a fixed height and hangs from the same bottom edge, so on a
 * taller page the extra room appears above it. The picture's grid keeps its lowest 480 pixels
 * unstretched, which holds the scenery behind the tier in shape. Two boxes without size only mark
 * points on the middle line.
 */
import { Bar, onBar } from '#content/kit/Bar';
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { TierBadge } from '#content/kit/TierBadge';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Half of it, 340, is written out as the x of the badge and of the two marked points, so those
 * need to change with it. The bottom row depends on it too: the centred button ends at 490 and the
 * right one starts at 510.
 */
const width = 680;
/**
 * Two lines of this height at y 12 and 60 end at 104, inside the inset of 116. The const assertion
 * keeps valign as the literal 'middle' instead of a plain string, and the two styles below inherit
 * that.
 */
const fact = { height: 44, valign: 'middle', fontSize: size.normal } as const;
/**
 * Has no width, so a caption runs to its text's length; each value's x is set by hand to clear it,
 * such as 146 after a caption at 24.
 */
const caption = { ...fact, color: text.dim };
/**
 * A colour written after this spread wins, which is how the season's dates turn amber while the
 * counts stay bright.
 */
const value = { ...fact, bold: true, color: text.bright };

/** The season, the player's tier and the match button. */
export default (
  <scene {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={116} alpha={0.8} />
      <label text="赛季时间：" x={24} y={12} {...caption} />
      <label var="rateDate" x={146} y={12} {...value} color={text.amber} />
      <label text="赛季场次：" x={24} y={60} {...caption} />
      <label var="rateNum" x={146} y={60} {...value} />
      <label text="赛季胜场：" x={350} y={60} {...caption} />
      <label var="rateVicNum" x={472} y={60} {...value} />

      <image skin="uiRes/imgs/battle/img_arena_bg.png" sizeGrid="0,0,480,0,0" width={width} top={128} bottom={176} />
      <image {...frame('photo')} width={width} top={128} bottom={176} />
      <box width={width} height={640} bottom={176}>
        <box var="eddPos" x={340} y={262} width={0} height={0} />
        <box var="beamPos" x={340} y={330} width={0} height={0} />
        <box var="box_loading" width={width} height={640} mouseThrough>
          <TierBadge var="loading_icon" x={340} y={250} size={320} />
          <image {...frame('plate')} x={150} y={446} width={380} height={54} />
          <label
            text="当前段位："
            x={252}
            y={446}
            height={54}
            valign="middle"
            fontSize={size.normal}
            color={text.normal}
          />
          <html var="loading_tip" x={376} y={457} width={440} height={98} />
          <label text="积分" x={60} y={535} fontSize={size.normal} color={text.normal} {...outlined} />
          <Bar name="loading_img" x={118} y={530} width={501} height={36}>
            <label var="loading_progress" width={501} height={36} {...onBar} />
          </Bar>
          <label
            var="_notice"
            y={584}
            width={width}
            height={36}
            {...middle}
            fontSize={size.small}
            color={text.normal}
            {...outlined}
          />
        </box>
      </box>

      <box var="box_num" width={420} height={48} centerX={0} bottom={114}>
        <label text="挑战次数：" x={92} height={48} valign="middle" fontSize={size.normal} color={text.normal} />
        <label var="_surplus" x={214} height={48} valign="middle" fontSize={size.large} bold color={text.bright} />
        <button var="btn_add" skin="uiRes/common1/btn_plus.png" x={300} y={3} width={42} height={42} />
      </box>
      <SecondaryButton var="btn_vip" right={0} bottom={20} width={170} height={76}>
        <label name="_txt" width={170} height={74} {...captions.secondary} fontSize={size.normal} />
      </SecondaryButton>
      <PrimaryButton var="btn_challenge" centerX={0} bottom={14} width={300} height={88}>
        <label name="_txt" width={300} height={84} {...captions.primary} fontSize={32} />
        <Dot var="getRedDot" x={272} y={-6} />
      </PrimaryButton>
    </TabPage>
  </scene>
);
