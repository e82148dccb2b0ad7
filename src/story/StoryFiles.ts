import { EffectSprite } from '#src/d3/models/EffectSprite';
import { loadingViewInGame } from '#src/framework/startup/LoadingUIViewV2';
import {
  CAMERA_TRACKS,
  effectUrl,
  graphUrl,
  OBJECT_TRACKS,
  PLAYER,
  type StoryGraph,
  type StoryNode,
  StoryNodeID,
} from './graph';

/** Collects the resources that stories need. */
export class ResourceList {
  readonly monsterid = new Set<number>();
  readonly effects = new Set<string>();
  /** Track files. */
  readonly config = new Set<string>();

  /** Adds the resources of the node and all its descendants. */
  add(node: StoryNode): void {
    switch (node.type) {
      case StoryNodeID.MODEL:
        if (node.props.mon_id > 0) this.monsterid.add(node.props.mon_id);
        // The leader's model is loaded with the team.
        else if (node.props.mon_id !== PLAYER) ELog.e(`添加怪物/NPCid${node.props.mon_id}`, node.props);
        break;
      case StoryNodeID.EFFECT:
        if (node.props.effectName) this.effects.add(effectUrl(node.props.effectName));
        break;
      case StoryNodeID.MOVE:
        if (node.props.traceName) this.config.add(OBJECT_TRACKS);
        break;
      case StoryNodeID.CAMERA:
        if (node.props.traceName) this.config.add(CAMERA_TRACKS);
    }
    for (const next of node.child ?? []) this.add(next);
  }

  /** Models first, then effects and track files. */
  get urls(): string[] {
    const models = [...this.monsterid].map((id) => {
      const url = m.st.getMonsterModelRes(id);
      if (!url) ELog.e('找不到模型', id);
      return url ?? `${id}`;
    });
    return [...models, ...this.effects, ...this.config];
  }
}

/**
 * Loads a story and adds its resources to `list`. Logs an error and resolves to undefined if the file cannot be played.
 */
export async function loadConfig(name: string, list: ResourceList): Promise<StoryGraph | undefined> {
  const url = graphUrl(name);
  await load([url]);
  const graph = m.resMgr.getRes<StoryGraph>(url);
  if (graph?.data) {
    list.add(graph.data);
    return graph;
  }
  ELog.e(graph ? `配置出错，没有Data属性${name}` : `有问题的配置${name}.json`);
  return undefined;
}

export async function loadRes(list: ResourceList): Promise<void> {
  await new Promise<void>((done) => m.yd3Mgr.loadD3(list.urls, done, loadingViewInGame()));
  prepareEffects(list);
}

export const prepareEffects = ({ effects }: ResourceList): void =>
  m.yd3Mgr.preCreateD3Sprite([...effects], 1, EffectSprite);

export const load = (urls: readonly string[], onProgress?: (share: number) => void): Promise<void> =>
  new Promise((done) => void m.resMgr.load(urls, () => done(), onProgress));
