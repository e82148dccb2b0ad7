/*
 * Supplies the portrait, name and skill icon that the tactics scenes share. The portrait and name
 * return bare parts measured from `head`, so the box around them sets their place. A portrait
 * starts as empty, with the plus sign shown and the icon hidden. `SkillPicture` takes two variable
 * names but fixes `img_skillIcon`, so a scene can hold just one.
 */
import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Side of the square portrait. The plus sign is centred from it, 104 / 2 - 22 = 30; `Place` in
 * TacticsMain.tsx repeats the number as its width.
 */
const head = 104;

/** A hero's portrait at a position, or a plus sign if the position is empty. */
export const HeroPlace = () => (
  <>
    <image skin="uiRes/common1/cel_01.png" sizeGrid="16,16,16,16,0" width={head} height={head} />
    <image
      name="bg"
      skin="uiRes/common2/ty_icon_add.png"
      x={head / 2 - 22}
      y={head / 2 - 22}
      width={44}
      height={44}
      alpha={0.6}
    />
    <image name="icon" x={6} y={6} width={head - 12} height={head - 12} visible={false} />
  </>
);

/**
 * Sticks out 20 past the portrait on both sides, 144 in all, and so stays centred under it; longer
 * names shrink.
 */
export const HeroName = () => (
  <label
    name="txt_name"
    x={-20}
    y={head + 2}
    width={head + 40}
    height={30}
    {...middle}
    overflow="shrink"
    fontSize={size.small}
    bold
    color={text.bright}
    {...outlined}
  />
);

/** A skill icon with its lock and tap area. */
export const SkillPicture = ({ tap, lock, x, y }: { tap: string; lock: string; x: number; y: number }) => (
  <box var={tap} x={x} y={y} width={96} height={96} mouseEnabled>
    <image {...frame('inset')} width={96} height={96} />
    <image var="img_skillIcon" x={4} y={4} width={88} height={88} />
    <image var={lock} skin="uiRes/common2/ty_icon_lock.png" x={56} y={54} width={40} height={40} />
  </box>
);
