/*
 * Hands two tables to testTables by name, each with its own number.
 */
import { testTables } from './testing.ts';

testTables({ goingOn: 62, singles: 61 });
