// The marks by which banks are told apart: small line drawings on a grid of 24, each of what the bank's name means.
import type { BankType } from '../logic/banks.ts';

const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`;

export const bankMarks: Readonly<Record<BankType, string>> = {
  // a flag
  melli: 'M8 19V5M8 6h9l-2.5 3.5L17 13H8',
  // a shield
  sepah: 'M12 4.5l6 2.2v4.8c0 3.8-2.5 6.6-6 8-3.5-1.4-6-4.2-6-8V6.7z',
  // a house
  maskan: 'M5 12l7-6.5 7 6.5M7.5 10.5V18h9v-7.5',
  // a seedling
  keshavarzi: 'M12 19v-8c0-3 2-5 6-5 0 3.5-2 5-6 5M12 14.5c0-2.5-2-4.5-6-4.5 0 3 2 4.5 6 4.5',
  // a factory
  sanat_madan: 'M5 18v-7.5l4.5 3v-3l4.5 3V6h3.5l1 12z',
  // goods on their way up
  tose_saderat: 'M6 13v5h12v-5M12 14.5V5.5M8.5 9L12 5.5 15.5 9',
  // a heart
  refah: 'M12 18.5l-5.8-5.7a3.6 3.6 0 0 1 5.8-4.3 3.6 3.6 0 0 1 5.8 4.3z',
  // a letter
  post_bank: 'M5 7.5h14v9.5H5zM5.5 8l6.5 5 6.5-5',
  // two that share
  tose_taavon: circle(9.5, 12, 4.5) + circle(14.5, 12, 4.5),
  // people
  mellat: `${circle(8.5, 9, 2)}${circle(15.5, 9, 2)}M5 17c0-2.5 1.5-4 3.5-4s3.5 1.5 3.5 4M12 17c0-2.5 1.5-4 3.5-4s3.5 1.5 3.5 4`,
  // a pair of scales
  tejarat: 'M12 5v13.5M8.5 18.5h7M6 7.5h12M6 7.5l-2 5.5h4zM18 7.5l-2 5.5h4z',
  // a ship
  saderat: 'M5 14.5h14L17 18.5H7zM12 14.5V5l5 6.5h-5',
  // a cypress
  parsian: 'M12 20v-3c-2.8 0-4-2.2-4-4.7 0-3 2.5-5 4-8.3 1.5 3.3 4 5.3 4 8.3 0 2.5-1.2 4.7-4 4.7',
  // columns
  pasargad: 'M6 6h12M8 6v12M12 6v12M16 6v12M6 18h12',
  // growth
  eghtesad_novin: 'M7 18v-4M12 18v-8M17 18V6',
  // order
  saman: 'M6 6h4.5v4.5H6zM13.5 6H18v4.5h-4.5zM6 13.5h4.5V18H6zM13.5 13.5H18V18h-4.5z',
  // mountains
  sina: 'M4.5 17.5l5-9 3 5 2-3 5 7z',
  // an idea
  karafarin: 'M9.5 16h5M10.5 19h3M9.5 16c0-1.2-.2-1.8-.8-2.4a4.8 4.8 0 1 1 6.6 0c-.6.6-.8 1.2-.8 2.4',
  // a clock
  ayandeh: `${circle(12, 12, 7)}M12 8v4l2.8 2`,
  // a snowflake
  day: 'M12 5v14M6 8.5l12 7M18 8.5l-12 7',
  // land, layer upon layer
  iran_zamin: 'M5 8c3-2 4.5 2 7 0s4.5-2 7 0M5 12.5c3-2 4.5 2 7 0s4.5-2 7 0M5 17c3-2 4.5 2 7 0s4.5-2 7 0',
  // a compass
  gardeshgari: `${circle(12, 12, 7)}M15 9l-1.8 4.2L9 15l1.8-4.2z`,
  // the sun rising in the east
  khavarmianeh: 'M4.5 17h15M7.5 17a4.5 4.5 0 0 1 9 0M12 6v3M5.8 9.3l1.8 1.8M18.2 9.3l-1.8 1.8',
  // houses of a city
  shahr: 'M5 18.5h14M7 18.5V10h4v8.5M13 18.5V5.5h4v13',
  // one carried by others
  ansar: `${circle(12, 8, 2.5)}M5.5 11c0 4.5 3 7 6.5 7s6.5-2.5 6.5-7`,
  // the sun
  mehr_iran: `${circle(12, 12, 3.2)}M12 4.5v1.5M12 18v1.5M4.5 12H6M18 12h1.5M6.7 6.7l1 1M16.3 16.3l1 1M17.3 6.7l-1 1M7.7 16.3l-1 1`,
  // a message in flight
  resalat: 'M4.5 11.5L19 5.5l-5 13.5-3.5-5zM10.5 14L19 5.5',
  // the globe
  mellal: `${circle(12, 12, 7)}M5 12h14M12 5c-4 4-4 10 0 14M12 5c4 4 4 10 0 14`,
  // a gleam
  noor: 'M12 4.5c.7 4.8 2.7 6.8 7.5 7.5-4.8.7-6.8 2.7-7.5 7.5-.7-4.8-2.7-6.8-7.5-7.5 4.8-.7 6.8-2.7 7.5-7.5z',
};
