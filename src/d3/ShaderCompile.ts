import { type PassMaterial, type Renderer, type Scene3D, Sprite3D, variants } from '#d3';
import { timer } from '#engine';
import type { UIBaseComp, ViewClass } from '#src/ui/view/UIBaseComp';
import { SceneEvent } from './sceneEvents';

/** Milliseconds of compiling per frame, so that loading screens keep animating. */
const BUDGET = 20;

export interface ShaderRequest {
  /** URLs of loaded resources. Scene files are drawn once instead of being compiled. */
  readonly urls: readonly string[];
  readonly loadingView?: ViewClass | null;
  readonly done?: () => void;
}

interface Work {
  readonly pass: PassMaterial;
  readonly renderer: Renderer;
}

interface Job {
  readonly request: ShaderRequest;
  readonly work: Work[];
  readonly total: number;
  view?: UIBaseComp;
  isOver: boolean;
}

/** Compiles shaders before their first use, a few per frame, one request at a time. */
export class ShaderCompile {
  private static jobs: Job[] = [];

  /** `done` is called immediately if there is nothing to compile or no scene to compile for. */
  static addShaderCompile(request: ShaderRequest): void {
    const scene = m.yd3Mgr.getD3Scene();
    const work: Work[] = [];
    for (const url of scene ? request.urls : []) {
      const loaded = url.endsWith('.ls') ? undefined : m.resMgr.getRes(url);
      if (loaded instanceof Sprite3D) ShaderCompile.shaderCompile(loaded, work);
    }
    if (work.length === 0) {
      request.done?.();
      return;
    }
    const job: Job = { request, work, total: work.length, isOver: false };
    ShaderCompile.jobs.push(job);
    if (request.loadingView) void showView(job, request.loadingView);
    timer.frameLoop(1, ShaderCompile, ShaderCompile.frameLoop);
  }

  /** Cancels a request. Its `done` is never called. */
  static remove(request: ShaderRequest): void {
    const job = ShaderCompile.jobs.find((other) => other.request === request);
    if (job) ShaderCompile.end(job);
  }

  /** Adds every render pass of a sprite and its children to `work`. */
  static shaderCompile(sprite: Sprite3D, work: Work[]): void {
    sprite.walk(({ renderer }) => {
      for (const pass of renderer?.sharedMaterial.passes ?? []) work.push({ pass, renderer: renderer! });
    });
  }

  private static frameLoop(): void {
    const [job] = ShaderCompile.jobs;
    const scene = m.yd3Mgr.getD3Scene();
    if (!job) return;
    let spent = 0;
    while (job.work.length > 0) {
      spent += compile(job.work.shift()!, scene);
      const progress = 1 - job.work.length / job.total;
      job.view?.onUpdateUI({ progress, resName: '编译shader' });
      m.gEventMgr.event(SceneEvent.SHADER_COMPILE, progress);
      if (spent < BUDGET) continue;
      ELog.d(`编译耗时：${spent}`);
      return;
    }
    ShaderCompile.end(job);
    job.request.done?.();
  }

  private static end(job: Job): void {
    job.isOver = true;
    ShaderCompile.jobs = ShaderCompile.jobs.filter((other) => other !== job);
    if (ShaderCompile.jobs.length === 0) timer.clear(ShaderCompile, ShaderCompile.frameLoop);
    if (job.view) m.uiMgr.freeUI(job.view);
  }
}

function compile({ pass, renderer }: Work, scene: Scene3D | null): number {
  // The material may have been destroyed while it was queued.
  return scene && !renderer.sharedMaterial.destroyed ? variants.compile(renderer, pass, scene) : 0;
}

async function showView(job: Job, type: ViewClass): Promise<void> {
  const view = await m.uiMgr.showUIAsync(type);
  if (job.isOver) m.uiMgr.freeUI(view);
  else job.view = view;
}
