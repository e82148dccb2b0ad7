/*
 * Lays out one view holding three full-screen panels for mount news. Each panel starts hidden, so
 * opening the view shows nothing until code sets one of them visible; showing a second without
 * hiding the first would stack them. Each has its own mask, placed before the content so that it
 * is drawn behind it, and its own button under a different variable: btn_close, btn_ok and
 * icon_close. In the refit panel the list and the empty note share one window and the note comes
 * later, so it has to be hidden while the list has rows.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { ModelView } from '#content/kit/ModelView';
import { pivoted, screen } from '#content/kit/place';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';
import { PartList } from './overview';

/**
 * Row for list_attr in the new-mount panel. The name is right-aligned and ends at 290, and the
 * gain starts at 294, so the two texts meet at a fixed seam whatever their lengths. The list is
 * 124 high and a row is 40, so three rows fill 120 of it.
 */
const attribute = (
  <box width={560} height={40}>
    <label name="name" width={290} height={40} align="right" valign="middle" fontSize={size.normal} {...outlined} />
    <label
      name="add"
      x={294}
      height={40}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.green}
      {...outlined}
    />
  </box>
);

/** Three panels: a skill, a new mount and a hero's refits. Code shows one at a time. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} mouseThrough>
      <box var="panel_skill_des" {...screen} mouseThrough visible={false}>
        <Mask var="bg" beyond />
        <Window title="座驾技能" height={330} closeVar="btn_close">
          <image {...frame('inset')} y={10} width={126} height={126} />
          <image var="icon" x={8} y={18} width={110} height={110} />
          <label var="lab_name" x={150} y={26} fontSize={size.large} bold color={text.bright} />
          <label var="status" x={150} y={78} fontSize={size.normal} bold />
          <label var="desc" y={156} width={612} fontSize={size.normal} leading={10} wordWrap color={text.normal} />
        </Window>
      </box>

      <box var="panel_active" {...screen} mouseThrough visible={false}>
        <Mask var="img_bg" beyond />
        <image var="img_rays" skin="uiRes/popup/rays.png" {...pivoted} width={960} height={960} x={375} y={560} />
        <label text="获得新座驾" y={170} width={750} {...middle} {...golden} fontSize={64} />
        <ModelView
          name="hero_show_box"
          x={-25}
          y={180}
          width={800}
          height={800}
          camera={{ place: [0, 2.1, 7.5], turn: [-9, 0, 0], field: 30 }}
          turns
        />
        <image {...frame('plate')} y={868} width={560} height={66} centerX={0} />
        <label
          var="txt_name"
          y={868}
          width={560}
          height={66}
          centerX={0}
          {...middle}
          fontSize={size.title}
          {...heavy}
        />
        <list var="list_attr" centerX={0} y={950} width={560} height={124} repeatX={1} itemRender={attribute} />
        <PrimaryButton var="btn_ok" label="太棒了" width={230} centerX={0} y={1096} />
      </box>

      <box var="panel_renew" {...screen} mouseThrough visible={false}>
        <Mask var="maskBg" beyond />
        <Window title="改装总览" height={740} closeVar="icon_close">
          <PartList />
          <EmptyNote var="txt_noParts" sign="refits" text="这名英雄还没有改装过座驾" width={612} height={620} />
        </Window>
      </box>
    </box>
  </view>
);
