// The copy of a store that could not be used any more: kept beside the new one, for whoever can still read something in it.

const fileName = 'varnudex-set-aside.sqlite';
const folder = () => navigator.storage.getDirectory();

/** One copy is enough; a newer one takes its place. Gives its name, or undefined when there was no room for it. */
export async function keepSetAside(content: Uint8Array): Promise<string | undefined> {
  try {
    const copy = await (await folder()).getFileHandle(fileName, { create: true });
    const writable = await copy.createWritable();
    await writable.write(content as BufferSource);
    await writable.close();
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
