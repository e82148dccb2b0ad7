import type { ElementSettings } from './elements';

/** One node of a ".scene" file. */
export interface SceneNode {
  type: ControlName;
  props: Record<string, unknown>;
  /** Makes the node a member of the scene's binding. */
  var?: string;
  /** Key of the registered class that the node is created as. */
  runtime?: string;
  scripts?: ScriptEntry[];
  children: SceneNode[];
}

/** A script on a node. The value "@name" stands for the node of that name in the same scene. */
export interface ScriptEntry {
  runtime: string;
  props: Record<string, unknown>;
}

export type ControlName = keyof ElementSettings;

export type Children = SceneNode | Children[] | false | undefined;
type Common = Pick<SceneNode, 'var' | 'runtime' | 'scripts'> & { children?: Children };
type Props = Record<string, unknown> & Common;

export namespace JSX {
  export type Element = SceneNode;
  export type ElementType = ControlName | ((props: never) => SceneNode | SceneNode[]);
  export type ElementChildrenAttribute = { children: unknown };
  export type IntrinsicElements = { [Name in ControlName]: ElementSettings[Name] & Common };
}

function flat(children: Children): SceneNode[] {
  if (Array.isArray(children)) return children.flatMap(flat);
  return children ? [children] : [];
}

/** A control becomes a node of the scene file; a component of the kit is called. */
export function jsx(
  type: ControlName | ((props: Props) => SceneNode | SceneNode[]),
  props: Props,
): SceneNode | SceneNode[] {
  if (typeof type === 'function') return type(props);
  const { children, var: member, runtime, scripts, ...values } = props;
  return {
    type,
    props: values,
    ...(member && { var: member }),
    ...(runtime && { runtime }),
    ...(scripts && { scripts }),
    children: flat(children),
  };
}
export const jsxs = jsx;

/** `<>…</>`: several nodes side by side. */
export const Fragment = ({ children }: { children?: Children }): SceneNode[] => flat(children);
