/*
 * Supplies the pieces that the energy stone pages and popups share. The sockets, hero strip and
 * help button carry fixed `var` names, so a view can hold only one of each. Stone cells use plain
 * names instead, because lists repeat them.
 */
import { corePlace, holePlaces } from '#content/art/energyCore';
import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Places are socket centres, so half of this is subtracted: a centre at 340 gives a left edge at
 * 285.
 */
const side = 110;

/**
 * Starts out as an empty, locked socket: the lock shows, while the icon, level, selection and red
 * dot are hidden. The lock is a child of the frame and disappears with it. `kind` completes a skin
 * path, so a new kind needs its own socket image. `Holes` numbers from the array index and adds
 * `box10` by hand, so `holePlaces` must keep nine entries; a tenth would make a second `box10`.
 */
const Hole = ({ name, place, kind }: { name: string; place: readonly [number, number]; kind: string }) => (
  <box var={name} x={place[0] - side / 2} y={place[1] - side / 2} width={side} height={side} mouseEnabled>
    <image name="img_select" skin="uiRes/EnergyStone/chosen.png" x={-8} y={-8} visible={false} />
    <image name="stone_frame" skin={`uiRes/EnergyStone/socket_${kind}.png`}>
      <image name="stone_islock" skin="uiRes/common2/ty_icon_lock.png" centerX={0} centerY={0} width={48} height={48} />
    </image>
    <image name="stone_icon" x={17} y={15} width={76} height={76} visible={false} />
    <image name="stone_bg" {...frame('plate')} x={19} y={80} width={72} height={28} visible={false} />
    <label
      name="stone_lv"
      x={19}
      y={80}
      width={72}
      height={28}
      {...middle}
      fontSize={size.small}
      bold
      color={text.green}
      {...outlined}
      visible={false}
    />
    <image name="red_dot" skin="uiRes/common1/dot.png" x={82} visible={false} />
  </box>
);

/** A hero's ten sockets around the reactor. The last one in the code's order is the first socket. */
export const Holes = () => (
  <box y={104} width={680} height={540} mouseThrough>
    <image skin="uiRes/imgs/img_energy_core.png" width={680} height={540} />
    {holePlaces.map((place, i) => (
      <Hole name={`box${i + 1}`} place={place} kind={i < 6 ? 'fire' : 'ice'} />
    ))}
    <Hole name="box10" place={corePlace} kind="fused" />
  </box>
);

/** Container for the hero strip. */
export const HeroStrip = () => <box var="role_parent" x={76} y={-14} width={530} height={112} mouseThrough />;

/** Opens the rules of the page. */
export const Help = () => (
  <button var="help" skin="uiRes/common1/btn_help.png" x={622} y={118} width={44} height={44} />
);

/** A stone cell, used by the lists in the window and its popups. */
export const StoneCell = ({ marked }: { marked?: boolean }) => (
  <box width={92} height={92}>
    <image skin="uiRes/headicon/ty_quality_white.png" width={92} height={92} alpha={0.45} />
    <image name="frame" width={92} height={92} />
    <image name="icon" x={9} y={9} width={74} height={74} mouseEnabled />
    {marked && <image name="img_select" skin="uiRes/common1/check_on.png" x={52} y={2} width={38} height={38} />}
  </box>
);
