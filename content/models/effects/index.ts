import { blackGround, dropLight, expOrb, geneLight, geneStrand } from './drops';
import { fights } from './fights';

/** Makers of 3D effects by the files' names. */
export const effects: Readonly<Record<string, (name: string) => string>> = {
  ...fights,
  baoxiang_pinzhi_white: dropLight,
  baoxiang_pinzhiqiu_green: expOrb,
  black_ground: blackGround,
  jiyinzu_dna: geneStrand,
  jiyinzu_dna_bg: geneLight,
};
