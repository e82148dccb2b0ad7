/** Writes the file lists that the game reads at start-up: version maps and resource groups. */
import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import { filesBelow, write } from './output';

interface Resource {
  name: string;
  url: string;
}

/** The files of groups that are not named after a scene folder. A pattern stands for all files that match it. */
const contents: Record<string, readonly (string | RegExp)[]> = {
  common: ['res/atlas/uiRes/common1.atlas', 'res/atlas/uiRes/common2.atlas'],
  shader: [/^shader\//],
  fnt: [/^uiRes\/bmfonts\/.*\.fnt$/],
  config: ['prefab/blackBgTips.prefab', 'cfgs/jsonData.json'],
  scene: [
    /^Scenes\/(MainView|HudViews\/.*|common\/(RoleCtrlView|TipsDialog|BaseRoleItem|PowerTips))\.scene$/,
    /^Scenes\/(Bag\/BaseItem|battle\/(Match(ChapterMap|Details|Result)View|BattleView))\.scene$/,
    /^res\/atlas\/uiRes\/(heroHeads|main-view|topFrame|frame|rocker)\.atlas$/,
  ],
  createRole: [
    /^Scenes\/login\/(CreateRolesView|CreateRoleShowView|RoleDetailsView)\.scene$/,
    /^Scenes\/Story\/.*\.scene$/,
    /\/(createRole|newHero|story)\.atlas$/,
  ],
};

/** A feature's group is named after its scene folder and the id of its view. */
const folders: Record<string, string> = {
  startbattle: 'battle',
  forgemain: 'ComposeForge',
  socialfriends: 'Social',
  battlequick: 'battlequick',
  neutralcopyselect: 'NeutralCopy',
  dailytaskmain: 'DailyTask',
  worldboss: 'BossCopy',
  teamtrialenter: 'TeamTrialCopy',
  signtn: 'SignIn',
  gifshop: 'shop',
};

export async function makeManifest(): Promise<void> {
  const files = filesBelow('public');
  const groupNames: string[] = JSON.parse(readFileSync('data/resourceGroups.json', 'utf8'));
  const resources = new Map<string, Resource>();
  const groups = groupNames.map((name) => {
    const patterns = contents[name] ?? [sceneFolder(name.split('_')[0]!)];
    const urls = files.filter((file) =>
      patterns.some((one) => (one instanceof RegExp ? one.test(file) : one === file)),
    );
    for (const url of urls) resources.set(url, { name: nameOf(url), url });
    return { name, keys: urls.map(nameOf).join(',') };
  });
  write('public/manifest.json', JSON.stringify({ groups, resources: [...resources.values()] }));
  // The version maps are empty here, so every path maps to itself.
  for (const version of ['version_login', releaseFile(), 'version']) write(`public/${version}.json`, '{}');
}

/** Returns the name of the login's version map, which index.html determines by its release name. */
function releaseFile(): string {
  const page = readFileSync('index.html', 'utf8');
  const value = (name: string) => new RegExp(`${name} = '([^']*)'`).exec(page)?.[1] ?? '';
  return `version_login-${value('pubVer')}-${value('pubTime')}`;
}

const sceneFolder = (feature: string): RegExp => new RegExp(`^Scenes/${folders[feature] ?? feature}/.*\\.scene$`, 'i');

/**
 * Turns "Scenes/Gene/GeneView.scene" into "Gene_GeneView_scene": unique, and free of the commas that separate names.
 */
const nameOf = (url: string): string => {
  const folder = url.split('/').at(-2);
  return `${folder}_${basename(url)}`.replaceAll(/[.,]/g, '_');
};
