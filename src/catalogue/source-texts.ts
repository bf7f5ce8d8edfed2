// Every text that the app and the server show, read from their source files. For the tests that hold them to their rules.
import { globSync, readFileSync } from 'node:fs';
import { parseSync } from 'vite';

export interface SourceText {
  readonly file: string;
  /** Persian, English, Arabic; what is filled in stands as …. */
  readonly triple: readonly (string | undefined)[];
}

type Node = { readonly type?: string; readonly [key: string]: unknown };

const isNode = (value: unknown): value is Node => typeof value === 'object' && value !== null;

function textOf(node: unknown): string | undefined {
  if (!isNode(node)) return;
  if (node.type === 'Literal' && typeof node.value === 'string') return node.value;
  if (node.type !== 'TemplateLiteral') return;
  return (node.quasis as { value: { cooked: string } }[]).map(({ value }) => value.cooked).join('…');
}

function* textsOf(node: unknown, file: string): Generator<SourceText> {
  if (!isNode(node)) return;
  const parts = node.type === 'CallExpression' ? node.arguments : node.elements;
  if (Array.isArray(parts) && parts.length >= 3) {
    const triple = parts.slice(0, 3).map(textOf);
    if (/[آ-ی]/.test(triple[0] ?? '') && !/[آ-ی]/.test(triple[1] ?? '')) yield { file, triple };
  }
  for (const child of Object.values(node)) yield* textsOf(child, file);
}

export const sourceTexts: readonly SourceText[] = globSync('{src,server}/**/*.{ts,tsx}')
  // What people ask the assistant in its tests is written as they write.
  .filter((file) => !/\.(?:test|catalogue)\.|testing|\/asked\//.test(file))
  .flatMap((file) => [...textsOf(parseSync(file, readFileSync(file, 'utf8')).program, file)]);
