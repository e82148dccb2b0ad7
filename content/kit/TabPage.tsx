import type { Children } from '#content/jsx/jsx-runtime';
import { backdrop, frame } from './frames';
import { screen } from './place';
import { stretch } from './stretch';

/** Space taken by the top and bottom bars of the tabbed window. */
const [above, below] = [96, 132];
const margin = 34;
const room = { top: above + margin, bottom: below + margin };

interface TabPageSettings {
  children: Children;
  closes?: boolean;
  /** The `y` values at which a fixed layout stretches on a tall screen. See `stretch`. */
  stretchAt?: readonly number[];
}

/**
 * A page of a tabbed window. Its content is 680 points wide and at least 1038 high. It grows on tall screens, so anchor
 * nodes that should fill it with `top` and `bottom`. With `closes`, a tap outside calls the view's `onClickMask`.
 */
export function TabPage({ children, closes = false, stretchAt = [] }: TabPageSettings) {
  return (
    <>
      <image
        name={closes ? 'UImask' : 'bg'}
        {...backdrop}
        mouseEnabled={closes || undefined}
        ignoresSecondTap={closes || undefined}
      />
      <image
        {...frame('panel')}
        centerX={0}
        width={740}
        top={above}
        bottom={below}
        mouseEnabled={closes || undefined}
      />
      <box centerX={0} width={680} {...room} layoutHeight={screen.height - room.top - room.bottom} mouseThrough>
        {stretch(children, stretchAt)}
      </box>
    </>
  );
}
