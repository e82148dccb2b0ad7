/*
 * Holds two pop-ups in one view, each in its own full-screen box that starts hidden, so nothing
 * shows until code makes panel_add or panel_active visible. Both fill a list from the same row
 * template under different child names. The add panel also has a note lying over its list for the
 * case with no bonuses, and the active panel has a confirm button.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * Builds a list's item template. The child names are parameters because the two lists look up
 * different ones. The value is anchored by its right edge, 28 from the row's end, so longer
 * numbers grow to the left. The background is 48 high in a box of 52, which with spaceY 6 leaves a
 * visible gap of 10.
 */
const row = (name: string, value: string) => (
  <box width={560} height={52}>
    <image {...frame('row')} width={560} height={48} />
    <image skin="uiRes/common1/mark.png" x={20} y={12} />
    <label name={name} x={54} height={48} valign="middle" fontSize={size.normal} color={text.normal} />
    <label
      name={value}
      right={28}
      height={48}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.green}
      {...outlined}
    />
  </box>
);

/** Extra bonuses from strengthening: either the total or those of the latest level. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} mouseThrough>
      <box var="panel_add" {...screen} mouseThrough visible={false}>
        <PopUp name="addView" part="add" title="追加属性" height={640}>
          <html var="_title" x={26} y={6} width={560} height={70} />
          <list
            var="_list_forge_attrs"
            x={26}
            y={90}
            width={560}
            height={450}
            repeatX={1}
            spaceY={6}
            vScrollBarSkin=""
            itemRender={row('_forge_attrs_name', '_forge_attrs')}
          />
          <EmptyNote
            var="_lab_not_add"
            sign="forge"
            text="强化装备部位后即可获得追加属性"
            x={26}
            y={290}
            width={560}
            height={60}
          />
        </PopUp>
      </box>
      <box var="panel_active" {...screen} mouseThrough visible={false}>
        <PopUp name="activeView" part="active" title="追加激活" height={440}>
          <html var="_desc" x={26} y={16} width={560} height={40} />
          <list
            var="_list_active_attrs"
            x={26}
            y={76}
            width={560}
            height={156}
            repeatX={1}
            spaceY={6}
            vScrollBarSkin=""
            itemRender={row('_active_attrs_name', '_active_attrs')}
          />
          <PrimaryButton var="_submitBtn" label="确定" y={252} centerX={0} width={220} height={76} />
        </PopUp>
      </box>
    </box>
  </view>
);
