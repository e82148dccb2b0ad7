/*
 * Offers a choice of server in two lists side by side: groups on the left and servers on the
 * right. Both lists start empty and scroll on their own.
 */
import { BootWindow } from '#content/kit/BootWindow';
import { frame } from '#content/kit/frames';
import { inAtlas } from '#content/kit/inAtlas';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/**
 * `_selected` covers the plain row exactly and lies under the label, so showing or hiding it marks
 * a group without moving anything.
 */
const group = (
  <box width={180} height={68}>
    <image {...frame('row')} width={180} height={64} />
    <image name="_selected" {...frame('row_on')} width={180} height={64} />
    <label name="svrName" width={180} height={64} {...middle} fontSize={size.normal} />
  </box>
);

/**
 * The name ends at x = 62 + 150 = 212, where the role name begins, so widening one means moving
 * the other. The state is anchored to the right edge instead and grows to the left.
 */
const server = (
  <box width={396} height={92}>
    <image {...frame('row')} width={396} height={84} />
    <clip name="clip_state" skin="uiRes/loginPre/clip_state.png" clipX={4} clipY={1} x={18} y={26} />
    <label name="svrName" x={62} width={150} height={84} valign="middle" fontSize={size.normal} bold />
    <label name="roleName" x={212} width={76} height={84} valign="middle" fontSize={size.small} color={text.dim} />
    <label name="svrState" right={20} height={84} valign="middle" fontSize={size.normal} color={text.normal} />
  </box>
);

/**
 * The two insets and the gap of 8 between them fill the width: 196 + 8 + 408 = 612.
 */
export default inAtlas(
  'loginPre',
  <scene {...screen}>
    <BootWindow title="选择区服" height={860}>
      <image {...frame('inset')} width={196} height={756} />
      <image {...frame('inset')} x={204} width={408} height={756} />
      <list
        var="list_group"
        x={8}
        y={8}
        width={180}
        height={740}
        repeatX={1}
        vScrollBarSkin=""
        spaceY={4}
        itemRender={group}
      />
      <list
        var="list_server"
        x={210}
        y={8}
        width={396}
        height={740}
        repeatX={1}
        vScrollBarSkin=""
        spaceY={2}
        itemRender={server}
      />
    </BootWindow>
  </scene>,
);
