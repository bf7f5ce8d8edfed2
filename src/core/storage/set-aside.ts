// The copy of a store that could not be used any more: kept beside the new one, for whoever can still read something in it.

const fileName = 'varnudex-set-aside.sqlite';
const folder = () => navigator.storage.getDirectory();

declare global {
  interface FileSystemFileHandle {
    /** In workers only. */
    createSyncAccessHandle(): Promise<{
      truncate(size: number): void;
      write(content: BufferSource): number;
      close(): void;
    }>;
  }
}

/** One copy is enough; a newer one takes its place. Gives its name, or undefined when there was no room for it. */
export async function keepSetAside(content: Uint8Array): Promise<string | undefined> {
  try {
    const copy = await (await folder()).getFileHandle(fileName, { create: true });
    // The only way to write that every phone has.
    const open = await copy.createSyncAccessHandle();
    try {
      open.truncate(0);
      open.write(content as BufferSource);
    } finally {
      open.close();
    }
    return fileName;
  } catch (error) {
    console.warn('the damaged store could not be kept', error);
  }
}

/** The copy, to be handed out; undefined when there is none. */
export async function openSetAside(): Promise<File | undefined> {
  try {
    return await (await (await folder()).getFileHandle(fileName)).getFile();
  } catch (error) {
    if ((error as Error).name !== 'NotFoundError') throw error;
  }
}

export const removeSetAside = async () => {
  if (await openSetAside()) await (await folder()).removeEntry(fileName);
};
