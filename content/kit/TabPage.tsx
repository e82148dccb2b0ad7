import type { Children } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { cover, screen } from './place';
import { stretch } from './stretch';

/** Room between the strips of the tabbed window's frame. */
const [above, below] = [96, 132];
const margin = 34;
const room = { top: above + margin, bottom: below + margin };

interface TabPageSettings {
  children: Children;
  closes?: boolean;
  /** Values of `y` at which a page of fixed parts opens up on a tall screen: see `stretch`. */
  stretchAt?: readonly number[];
}

/**
 * A page inside a tabbed window. Its content is 680 points wide and at least 1038 high: on tall screens it grows, so what
 * should fill it is held by `top` and `bottom`. With `closes` a tap beside it calls the view's `onClickMask`.
 */
export function TabPage({ children, closes = false, stretchAt = [] }: TabPageSettings) {
  return (
    <>
      <image
        name={closes ? 'UImask' : 'bg'}
        {...frame('mask')}
        {...cover}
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
