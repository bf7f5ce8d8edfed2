/*
 * Scores five tables by name, each against its own least percentage.
 */
import { testTables } from './testing.ts';

testTables({ spending: 65, things: 57, plans: 48, formal: 45, conditions: 80 });
