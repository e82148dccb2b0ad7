import type { Children } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { cover } from './place';

/** Room between the strips of the tabbed window's frame. */
const [above, below] = [96, 132];
const margin = 34;

/**
 * A page inside a tabbed window. Its content is 680 points wide and at least 1038 high: on tall screens it grows, so what
 * should fill it is held by `top` and `bottom`. With `closes` a tap beside it calls the view's `onClickMask`.
 */
export function TabPage({ children, closes = false }: { children: Children; closes?: boolean }) {
  return (
    <>
      <image name={closes ? 'UImask' : 'bg'} {...frame('mask')} {...cover} mouseEnabled={closes || undefined} />
      <image
        {...frame('panel')}
        centerX={0}
        width={740}
        top={above}
        bottom={below}
        mouseEnabled={closes || undefined}
      />
      <box centerX={0} width={680} top={above + margin} bottom={below + margin} mouseThrough>
        {children}
      </box>
    </>
  );
}
