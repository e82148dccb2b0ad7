/*
 * Opens the details of each boss in the world boss table and taps through its skills, comparing
 * the popup with the list's data. The bosses share one client, so each round also checks that the
 * views take new content.
 */
import { expect, test } from 'vitest';
import { openClient, pass, tapCell, textsOf } from '#src/game/testClient';
import { BossInfoDialogUIView } from './BossInfoDialogUIView';
import { SkillInfoDialogUIView } from './SkillInfoDialogUIView';

test("a boss's details list its skills, and a tap explains one without raw placeholders", async () => {
  const { idle } = await openClient();
  for (const { boss_id } of m.st.table.cfg_instanceBossWorld!.rows.values()) {
    await m.common_popUp_m.showBossInfoDialog(boss_id[0]);
    pass(40);
    const { nameL, skillList } = m.uiMgr.getUI(BossInfoDialogUIView)!.ui;
    expect(nameL.text).toBe(m.st.getMonster(boss_id[0])!.monstername);
    expect(skillList.array.length).toBeGreaterThan(0);

    for (const [index, skill] of skillList.array.entries()) {
      tapCell(skillList, index);
      await idle();
      const { ui } = m.uiMgr.getUI(SkillInfoDialogUIView)!;
      expect(skill).toMatchObject({ name: ui.nameL.text });
      // The plus also rejects an empty description, not just leftover `$`, braces or square
      // brackets.
      expect(textsOf(ui.descBox).join('')).toMatch(/^[^${}[\]]+$/);
    }
  }
});
