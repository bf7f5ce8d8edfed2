/*
 * Hands six tables to testTables by name, each with its own number.
 */
import { testTables } from './testing.ts';

testTables({ strangers: 78, driver: 90, shop: 75, farmer: 60, teacher: 85, tailor: 80 });
