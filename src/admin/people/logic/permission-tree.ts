// The tree from which a role is put together: groups, and in them what can be allowed.
import type { Permission } from '#core/model/records/permission.ts';

export const isLeaf = ({ code, children }: Permission) => code !== null && children.length === 0;

/** What can be allowed below these nodes. The code of a group is no permission. */
export const codesIn = (nodes: readonly Permission[]): readonly string[] =>
  nodes.flatMap((node) => (isLeaf(node) ? [node.code!] : codesIn(node.children)));

/** A group whose name fits stays whole; of any other only what fits. */
export function matching(nodes: readonly Permission[], sought: string): readonly Permission[] {
  const wanted = sought.trim().toLowerCase();
  if (wanted === '') return nodes;
  const fits = (text: string | null) => text?.toLowerCase().includes(wanted);
  return nodes.flatMap((node) => {
    if (fits(node.name) || (isLeaf(node) && fits(node.code))) return [node];
    const children = matching(node.children, sought);
    return children.length > 0 ? [{ ...node, children }] : [];
  });
}

/** All of them go only when none is missing. */
export function toggled(selected: readonly string[], codes: readonly string[]): readonly string[] {
  const held = new Set(selected);
  const isWhole = codes.every((code) => held.has(code));
  return isWhole ? selected.filter((code) => !codes.includes(code)) : [...new Set([...selected, ...codes])];
}
