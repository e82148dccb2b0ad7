import type { DisplayNode } from './DisplayNode';
import type { Script } from './Script';
import { services } from './services';

export type NodeClass = new () => DisplayNode;
export type ScriptClass = new () => Script;

const registered = new Map<string, NodeClass | ScriptClass>();
const missed = new Set<string>();

/** Registry of the classes that scene files refer to. Keys must match exactly. */
export const classes = {
  register(key: string, type: NodeClass | ScriptClass): void {
    registered.set(key, type);
  },

  has: (key: string): boolean => registered.has(key),

  /** An unknown key is logged once. */
  get(key: string): NodeClass | ScriptClass | undefined {
    const type = registered.get(key);
    if (!type && !missed.has(key)) {
      missed.add(key);
      services.log.error(`no class is registered as "${key}"`);
    }
    return type;
  },
};
