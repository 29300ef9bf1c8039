// npm run build: the page with all its resources, in dist/.
import { join } from 'node:path';
import { ROOT } from '../resources/build/cache.ts';
import { bundle } from './bundle.ts';

await bundle(join(ROOT, 'dist'));
