/*
 * Logs every hook of a small script while its node joins, leaves and rejoins the stage, and while
 * frames are run by hand with `stage.update`. Each test destroys its nodes, because scripts that
 * still run are updated by any later frame.
 */
import { beforeEach, expect, test } from 'vitest';
import { DisplayNode, Script, stage } from './index';

let log: string[];
class Note extends Script {
  label = 'default';
  override onAwake() {
    log.push(`awake ${this.label}`);
  }
  override onEnable() {
    log.push('enable');
  }
  override onStart() {
    log.push('start');
  }
  override onUpdate() {
    log.push('update');
  }
  override onLateUpdate() {
    log.push('late');
  }
  override onDisable() {
    log.push('disable');
  }
}
const taken = () => log.splice(0).join(' ');

beforeEach(() => {
  log = [];
});

test('script hooks run as the node enters and leaves the stage', () => {
  const node = new DisplayNode();
  // The label is set before `onAwake` runs, which is why the log shows `given` and not the
  // default.
  const script = node.addComponent(Note, { label: 'given' });
  expect(taken()).toBe('');
  stage.addChild(node);
  expect(taken()).toBe('awake given enable');
  stage.update(16);
  stage.update(16);
  expect(taken()).toBe('start update late update late');
  node.removeSelf();
  stage.update(16);
  stage.addChild(node);
  stage.update(16);
  // Awake and start do not come again, as they run once per script. The frame without the node on
  // the stage logs nothing.
  expect(taken()).toBe('disable enable update late');
  script.enabled = false;
  stage.update(16);
  script.enabled = true;
  expect(taken()).toBe('disable enable');
  node.destroy();
});

test('a script that is added to a node on the stage awakes at once', () => {
  const node = stage.addChild(new DisplayNode());
  const script = node.addComponent(Note);
  expect(taken()).toBe('awake default enable');
  expect(node.getComponent(Note)).toBe(script);
  script.destroy();
  expect(taken()).toBe('disable');
  expect(node.components).toEqual([]);
  node.destroy();
});

test('a script may add scripts to other new nodes, and move them', () => {
  const root = new DisplayNode();
  const child = root.addChild(new DisplayNode());
  class Scan extends Script {
    override onEnable() {
      child.addComponent(Note);
      // Runs while `root` is still being added, so the tree changes in the middle of that step.
      // The note on `child` must still awake exactly once.
      this.owner.addChild(child.addChild(new DisplayNode()));
    }
  }
  root.addComponent(Scan);
  stage.addChild(root);
  expect(taken()).toBe('awake default enable');
  root.destroy();
});
