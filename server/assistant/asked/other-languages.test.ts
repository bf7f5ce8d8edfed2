/*
 * Scores the Arabic and English tables, each against its own least percentage.
 */
import { testTables } from './testing.ts';

testTables({ arabic: 69, english: 62, strangersInArabic: 79, strangersInEnglish: 83 });
