import type { Parent, StoryNode } from '../graph';

/** Plays all nodes of one kind, in every story. */
export class Node_Base {
  /** Node names by type, for the log. */
  static readonly NODENAME = [
    '空节点',
    '模型节点',
    '特效节点',
    '动画节点',
    '移动节点',
    '点击节点',
    '气泡节点',
    '对话节点',
    '战斗节点',
    '摄像机节点',
    '计时节点',
    '销毁节点',
    '完结节点',
    '绑定节点',
    '过渡节点',
    '时间缩放节点',
    '震屏节点',
    '文字节点',
    'ui界面',
    '变量节点',
    '隐藏节点',
  ];

  receive(node: StoryNode): void {
    ELog.d(`${node.type}: ${Node_Base.NODENAME[node.type]}`);
    this.execute(node);
  }

  /** Called at the start of every story. */
  onAwake(): void {
    this.onBindEvent();
  }

  /** Called at the end of a story. */
  onReset(): void {}

  /** Called at the end of a story that is destroyed completely. */
  onDestroy(): void {
    this.onReset();
    this.unBindEvent();
  }

  onBindEvent(): void {}
  unBindEvent(): void {}

  execute(_node: StoryNode): void {}

  complete({ child = [] }: Parent): void {
    for (const next of child) m.story_m.parseData(next);
  }

  /** Logs and skips a node whose target or data is missing. */
  protected skip(node: StoryNode): void {
    ELog.e('已跳过错误节点: ', node.type, node.props);
    this.complete(node);
  }
}
