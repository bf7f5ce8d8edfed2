// Sentences as people type them, with the words marked that say what, who, when …
import { inPlainWords } from '../plain/index.ts';

const mark = /\[(\S+) ([^[\]]+)\]/g;

/** "[what نون] [amount ۶۰]", in plain words. */
export function plain(form: string, marked: string): string {
  const marks: Record<string, string> = {};
  for (const [, name = '', said = ''] of marked.matchAll(mark))
    marks[name] = [marks[name], said].filter(Boolean).join(' ');
  return inPlainWords({ form, marks, text: marked.replace(mark, '$2') }) ?? '';
}
