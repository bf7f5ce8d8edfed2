/*
 * Scores what people tell and owe against two least percentages.
 */
import { testTables } from './testing.ts';

testTables({ told: 78, owned: 60 });
