import { classes } from '#engine';
import { runtimeClasses } from '#src/ui/scenes/runtimeClasses';

/** Registers the classes that scene files refer to. This runs before the first manager starts. */
export const SceneRuntimeConfig = {
  init(): void {
    for (const [key, type] of runtimeClasses) classes.register(key, type);
  },
};

SceneRuntimeConfig.init();
