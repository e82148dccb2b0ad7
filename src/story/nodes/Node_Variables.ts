/*
 * Keeps named values from the story's steps, so that other code can read them by key. A later step
 * with the same key replaces the value.
 */
import type { StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

/** A value stored for later steps and later stories. */
type Value = string | number | readonly StoryNode[];

const OWN_CHILDREN = '@next';

export class Node_Variables extends Node_Base {
  private readonly values = new Map<string, Value>();

  getValue(key: string): Value | undefined {
    return this.values.get(key);
  }

  /** Returns the steps stored under the key. */
  getSteps(key: string): readonly StoryNode[] | undefined {
    const value = this.values.get(key);
    // Strings and numbers are not steps and give undefined.
    return typeof value === 'object' ? value : undefined;
  }

  override execute(node: StoryNode<StoryNodeID.VARIABLES>): void {
    for (const [key, value] of Object.entries(node.props)) {
      // Under the key `node`, text containing this marker stands for the step's own children,
      // which are stored in its place.
      const isOwn = key === 'node' && `${value}`.includes(OWN_CHILDREN);
      this.values.set(key, isOwn ? (node.child ?? []) : value);
    }
    this.complete(node);
  }
}
