/*
 * Completes at once, so the node's children start without any wait.
 */
import type { Parent } from '../graph';
import { Node_Base } from './Node_Base';

export class Node_Battle extends Node_Base {
  override execute(node: Parent): void {
    this.complete(node);
  }
}
