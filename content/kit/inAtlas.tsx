import type { SceneNode } from '#content/jsx/jsx-runtime';

/**
 * Returns the scene with the kit's pictures taken from another atlas. The login screens need this, as they load no
 * common atlas.
 */
export function inAtlas(name: string, node: SceneNode): SceneNode {
  const props = Object.entries(node.props).map(([key, value]) => {
    if (typeof value === 'string') return [key, value.replace('uiRes/common1/', `uiRes/${name}/`)];
    return [key, key === 'itemRender' ? inAtlas(name, value as SceneNode) : value];
  });
  return {
    ...node,
    props: Object.fromEntries(props),
    children: (node.children ?? []).map((child) => inAtlas(name, child)),
  };
}
