import { blackGround, dropLight, expOrb, geneLight, geneStrand } from './drops';
import { fights } from './fights';

/** Builders of 3D effects, by file name. */
export const effects: Readonly<Record<string, (name: string) => string>> = {
  ...fights,
  baoxiang_pinzhi_white: dropLight,
  baoxiang_pinzhiqiu_green: expOrb,
  black_ground: blackGround,
  jiyinzu_dna: geneStrand,
  jiyinzu_dna_bg: geneLight,
};
