// npm run gallery [-- --check | --shots FOLDER] [--long] [--tall] [NAME ...]
// Serves a page with every component, picture, animation and sound. --check only reports faults, and --shots saves pictures.
// --long fills in long texts, and --tall shows all on a tall screen. NAME selects a component, or a group such as "ui/reward".
import { parseArgs } from 'node:util';
import { ROOT } from '../resources/build/cache.ts';
import type { Report } from '../resources/gallery/Gallery.ts';
import { launchBrowser } from './browser.ts';
import { checkGallery, saveGalleryPictures } from './galleryPage.ts';
import './hideStackTraces.ts';
import { addressOf, startServer } from './server.ts';
import { COMPILE, MAKE_CLASSES, runSteps } from './steps.ts';

const flag = { type: 'boolean' } as const;
const { values, positionals: names } = parseArgs({
  options: { check: flag, shots: { type: 'string' }, long: flag, tall: flag },
  allowPositionals: true,
});

function printFindings(reports: Report[]): boolean {
  const faulty = reports.filter(({ findings }) => findings.length);
  for (const { shelf, findings } of faulty)
    for (const finding of findings) console.log(`${shelf}: ${finding}`);
  console.log(`${reports.length} checked, ${faulty.length} with findings.`);
  return reports.length > 0 && faulty.length === 0;
}

// The compiler finds misspelt options in the descriptions.
if (values.check && !(await runSteps(ROOT, [MAKE_CLASSES, COMPILE]))) process.exit(1);

const isUnattended = values.check || values.shots;
const server = await startServer({ watch: !isUnattended });
const address = addressOf(server);

if (isUnattended) {
  const browser = await launchBrowser();
  const choice = { ...values, names };
  try {
    if (values.check && !printFindings(await checkGallery(browser, address, choice))) process.exitCode = 1;
    if (values.shots)
      console.log((await saveGalleryPictures(browser, address, choice, values.shots)).join('\n'));
  } finally {
    await browser.close();
    await server.close();
  }
} else {
  console.log(`\n  Gallery   ${address}resources/gallery/\n`);
}
