/*
 * Scores one table: 88 right of 100 fail, 89 pass.
 */
import { testTables } from './testing.ts';

testTables({ questions: 88 });
