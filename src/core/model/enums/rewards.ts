// Wallet, invitations and rewards.

export const DaavatVaziat = ['radShode', 'sabtShode', 'taeedShode'] as const;
export type DaavatVaziat = (typeof DaavatVaziat)[number];

export const PadashTekrar = ['mahane', 'yekbar'] as const;
export type PadashTekrar = (typeof PadashTekrar)[number];

/** What stands before a reward. */
export const PadashNamad = ['bazaar', 'instagram', 'myket', 'other', 'star', 'telegram'] as const;
export type PadashNamad = (typeof PadashNamad)[number];

export const PadashDaryaftVaziat = ['darkhast', 'none', 'rad', 'taeed'] as const;
export type PadashDaryaftVaziat = (typeof PadashDaryaftVaziat)[number];

/** From the lowest on, named after the pieces of chess. */
export const VarnuRank = ['sarbaz', 'asb', 'fil', 'rokh', 'vazir', 'shah'] as const;
export type VarnuRank = (typeof VarnuRank)[number];
