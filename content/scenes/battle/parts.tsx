import type { Children } from '../../jsx/jsx-runtime';
import { CellName } from '../../kit/CellName';
import { frame } from '../../kit/frames';
import { middle, outlined, size, text } from '../../kit/type';

/** An item or currency of a fight's rewards. */
export const rewardCell = (
  <box width={102} height={102}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={102} height={102} />
    <image name="skin" width={80} height={80} x={11} y={11} />
    <image name="chip" skin="uiRes/popup/chip.png" x={-2} y={-2} visible={false} />
    <label name="num" right={10} bottom={8} fontSize={size.small} bold color={text.bright} {...outlined} />
  </box>
);

export const skillCell = (
  <box width={104} height={104}>
    <image name="skin" width={96} height={96} x={4} y={4} />
  </box>
);

/** Tells what a later stage will unlock. `side` names the nodes: there is one for victories and one for defeats. */
export const UnlockNotice = ({ side, y }: { side: 'win' | 'lose'; y: number }) => (
  <box var={`notice_${side}`} y={y} width={612} height={108}>
    <image {...frame('row')} width={612} height={108} />
    <image name="icon" x={20} y={14} width={80} height={80} />
    <box name="plate" x={120} y={14} width={472} height={42}>
      <label name="unlock" height={36} valign="middle" fontSize={size.large} bold color={text.bright} />
    </box>
    <html name="text" x={120} y={62} width={470} height={28} />
  </box>
);

/** Skills of a fighter, in a window that code makes as high as they need. */
export const SkillBox = ({ list, none }: { list: string; none: string }) => (
  <>
    <list
      var={list}
      x={20}
      y={156}
      width={412}
      height={104}
      repeatX={4}
      spaceX={-1}
      spaceY={8}
      itemRender={skillCell}
    />
    <label
      var={none}
      text="暂无技能"
      x={20}
      y={170}
      width={412}
      height={40}
      {...middle}
      fontSize={size.normal}
      color={text.dim}
      visible={false}
    />
  </>
);

/** The picture of a fighter with its name below. */
export const FighterCell = ({ children }: { children?: Children }) => (
  <box width={140} height={164}>
    <image skin="uiRes/headicon/ty_quality_red.png" width={124} height={124} x={8} />
    <image name="skin" width={102} height={102} x={19} y={11} />
    <CellName y={130} width={140} color={text.bright} />
    {children}
  </box>
);
