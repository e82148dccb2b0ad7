import type { ControlName, ControlSettings } from '#src/engine/core/controls/index';
import type { SceneFile } from '#src/engine/core/scene';

export type SceneNode = SceneFile;
export type ScriptEntry = NonNullable<SceneFile['scripts']>[number];
export type Children = SceneNode | readonly Children[] | false | undefined;

/** Besides its control's props, every element can have a variable name, a runtime class and scripts. */
type Common = Pick<SceneNode, 'var' | 'runtime' | 'scripts'> & { children?: Children };
type Props = Record<string, unknown> & Common;

export namespace JSX {
  export type Element = SceneNode;
  export type ElementType = ControlName | ((props: never) => SceneNode | SceneNode[]);
  export type ElementChildrenAttribute = { children: unknown };
  export type IntrinsicElements = { [Name in ControlName]: ControlSettings[Name] & Common };
}

function flat(children: Children): SceneNode[] {
  if (Array.isArray(children)) return children.flatMap(flat);
  return children ? [children as SceneNode] : [];
}

/** Turns a control into a scene node, or calls a kit component. */
export function jsx(
  type: ControlName | ((props: Props) => SceneNode | SceneNode[]),
  props: Props,
): SceneNode | SceneNode[] {
  if (typeof type === 'function') return type(props);
  const { children, var: member, runtime, scripts, ...values } = props;
  const given = Object.entries(values).filter(([, value]) => value !== undefined);
  return {
    type,
    props: Object.fromEntries(given),
    ...(member && { var: member }),
    ...(runtime && { runtime }),
    ...(scripts && { scripts }),
    children: flat(children),
  };
}
export const jsxs = jsx;

/** `<>…</>`: a list of sibling nodes. */
export const Fragment = ({ children }: { children?: Children }): SceneNode[] => flat(children);
