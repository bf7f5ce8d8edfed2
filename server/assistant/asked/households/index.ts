/*
 * Gathers the five households under the names they are asked for by; satisfies checks each against
 * Life yet keeps the literal keys, from which HouseholdName is derived.
 */
import { driver } from './driver.ts';
import { farmer } from './farmer.ts';
import type { Life } from './life.ts';
import { shop } from './shop.ts';
import { tailor } from './tailor.ts';
import { teacher } from './teacher.ts';

export const households = { driver, shop, farmer, teacher, tailor } satisfies Readonly<Record<string, Life>>;

export type HouseholdName = keyof typeof households;
